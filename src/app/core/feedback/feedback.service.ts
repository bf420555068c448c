import { inject, Service } from '@angular/core';
import type {
  ActionSheetOptions,
  AlertButton,
  AlertOptions as IonicAlertOptions,
} from '@ionic/angular';
import { dial } from '../device/dialler';
import { LastTap } from '../device/last-tap';
import { NetworkStatus } from '../device/network-status';
import { GlobalService } from '../global.service';
import { lastLeaving } from '../navigation/asked-here';
import { PlatformInfo } from '../settings/platform-info';
import { type Markup, toHtml } from './markup';
import { OverlayControllers } from './overlay-controllers';
import { Toasts } from './toasts';

interface AlertOptions extends Omit<IonicAlertOptions, 'message'> {
  /** Bold words and line breaks are written with `markup`; a text is shown as it stands. */
  message?: string | Markup | undefined;
  /** The alert has no header. */
  hiderHeader?: boolean;
}

export interface Question {
  /** Without it the message stands alone. */
  readonly header?: string;
  readonly message: string | Markup;
  readonly no: string;
  readonly yes: string;
  /** The answer that gives up something for good. It is drawn as what it is, and the other one stands out. */
  readonly loses?: 'no' | 'yes';
}

export interface ErrorToastOptions {
  readonly msg?: string | undefined;
  readonly pos?: 'top' | 'middle' | 'bottom';
  /** In milliseconds; without it the toast stays until its button is tapped. */
  readonly duration?: number;
  readonly buttonLabel?: string;
}

export type ImageSource = 'camera' | 'gallery' | 'browser';
type RecordChange = 'edit' | 'delete';

/** Milliseconds in which nobody has forgotten the notice of a lost network. */
const JUST_READ = 2000;
const AVAILABILITY_POPUP = 'myschedule-availability-popup';

/** What the app says and asks, in the same way on every screen. */
@Service()
export class FeedbackService {
  private readonly global = inject(GlobalService);
  private readonly lastTap = inject(LastTap);
  private readonly network = inject(NetworkStatus);
  private readonly platform = inject(PlatformInfo);
  private readonly controllers = inject(OverlayControllers);
  private readonly toasts = inject(Toasts);

  /** Until somebody closes it. */
  private networkNotice: Promise<HTMLIonAlertElement | undefined> | undefined;
  private noticeClosed = -Infinity;
  private isQuestionComing = false;

  async presentToast(
    message: string,
    options: {
      duration?: number;
      position?: 'top' | 'middle' | 'bottom';
      color?: string;
      cssClass?: string;
    } = {},
  ): Promise<void> {
    await this.toasts.show({ message, duration: 5000, position: 'top', ...options });
  }

  async presentErrorToast(options: ErrorToastOptions): Promise<void> {
    if (this.global.appMaintenanceInprogress) return;
    const { msg, pos = 'top', duration, buttonLabel = 'OK' } = options;
    if (!msg || msg.includes('undefined')) {
      if (this.network.connected()) {
        return this.presentToast('An error has occurred, please try again.', { color: 'danger' });
      }
      this.tellNetworkLost();
      return;
    }
    await this.toasts.show({
      message: msg,
      position: pos,
      color: 'danger',
      buttons: [{ text: buttonLabel, role: 'cancel' }],
      ...(duration === undefined ? {} : { duration }),
    });
  }

  /** A tap beside it doesn't close it: nobody may have read it yet. */
  async presentAlert(options: AlertOptions = {}): Promise<HTMLIonAlertElement> {
    const { hiderHeader = false, ...rest } = options;
    const alerts = await this.controllers.alerts();
    const alert = await alerts.create({
      backdropDismiss: false,
      ...rest,
      message: toHtml(options.message),
      header: hiderHeader ? '' : (options.header ?? 'Success'),
      buttons: alertButtons(options.buttons),
      cssClass: alertClass(options),
    });
    nameByMessage(alert);
    await alert.present();
    this.global.SideMenuSubject.next(false);
    void alert.onDidDismiss().then(() => this.global.SideMenuSubject.next(true));
    return alert;
  }

  /** Completes once the person has read it. A text alone stands without a header. */
  async tell(what: string | AlertOptions): Promise<void> {
    const options =
      typeof what === 'string' ? { hiderHeader: true, message: what, buttons: ['Okay'] } : what;
    const alert = await this.presentAlert(options);
    await alert.onDidDismiss();
  }

  /** True when the person says yes. A second tap before the question covers the screen asks no second one. */
  async ask({ header, message, no, yes, loses }: Question): Promise<boolean> {
    if (this.isQuestionComing) return false;
    this.isQuestionComing = true;
    const coming = this.presentAlert({
      ...(header ? { header } : { hiderHeader: true }),
      message,
      buttons: [
        { text: no, role: 'cancel', cssClass: answerClass('no', loses) },
        { text: yes, role: 'yes', cssClass: answerClass('yes', loses) },
      ],
    });
    const alert = await coming.finally(() => (this.isQuestionComing = false));
    return (await alert.onDidDismiss()).role === 'yes';
  }

  /** For what goes on by itself after a sign-in, which may ask something first: ends when no alert stands there. */
  async alertClosed(): Promise<void> {
    const alert = await (await this.controllers.alerts()).getTop();
    await alert?.onDidDismiss();
  }

  /** Where the documents of an upload come from; none when the person changes their mind. */
  async showImagePickerOption(): Promise<ImageSource | undefined> {
    const option = (text: string, id: string, data: ImageSource) => ({
      text,
      id,
      data,
      cssClass: 'menu-class',
    });
    const sheet = await this.openActionSheet({
      header: 'Pick Image',
      subHeader: 'Select Image From',
      buttons: [
        option('Camera', 'camera', 'camera'),
        ...(this.platform.isAndroid ? [] : [option('Gallery', 'gallery', 'gallery')]),
        option('Browse', 'browse', 'browser'),
        { text: 'Cancel', id: 'cancel', role: 'cancel' },
      ],
    });
    return (await sheet?.onWillDismiss<ImageSource>())?.data;
  }

  /** What is to be done with the record of that name; none when the person changes their mind. */
  async askForChange(name: string): Promise<RecordChange | undefined> {
    const sheet = await this.openActionSheet({
      header: name,
      buttons: [
        { text: 'Edit', data: 'edit' },
        { text: 'Delete', data: 'delete', cssClass: 'loses' },
        { text: 'Cancel', role: 'cancel' },
      ],
    });
    // The focus is back where it was before another page takes it.
    return (await sheet?.onDidDismiss<RecordChange>())?.data;
  }

  async askToCall(number: string): Promise<void> {
    await this.openActionSheet({
      buttons: [
        { text: `Call ${number}`, cssClass: 'menu-class', handler: () => dial(number) },
        { text: 'Cancel', role: 'cancel' },
      ],
    });
  }

  /** Nothing for a second tap before the sheet covers the screen, nor when the person has gone back meanwhile. */
  private async openActionSheet(
    options: ActionSheetOptions,
  ): Promise<HTMLIonActionSheetElement | undefined> {
    if (this.isQuestionComing) return undefined;
    this.isQuestionComing = true;
    const leaving = lastLeaving();
    try {
      const actionSheets = await this.controllers.actionSheets();
      if (leaving !== lastLeaving()) return undefined;
      const sheet = await actionSheets.create({ cssClass: 'actionsheet-menu-class', ...options });
      await sheet.present();
      return sheet;
    } finally {
      this.isQuestionComing = false;
    }
  }

  /** One at a time, however many calls fail. */
  noInternetConnectionAlert(): void {
    if (this.networkNotice) return;
    const message = 'No Internet connection found. Check your connection and try again.';
    const notice = this.presentAlert({ message, hiderHeader: true, buttons: ['Okay'] }).catch(
      () => {
        // In the very first moment the app's own alert may not be there yet.
        alert(message);
        return undefined;
      },
    );
    this.networkNotice = notice;
    // The next tap may come while it still fades, and wants an answer too. Who was quicker than the alert has
    // closed it before anybody could listen to the first.
    const isRead = notice.then(
      (alert) => alert && Promise.race([alert.onWillDismiss(), alert.onDidDismiss()]),
    );
    void isRead.then(() => {
      this.networkNotice = undefined;
      this.noticeClosed = performance.now();
      this.lastTap.forget();
    });
  }

  /** For a failure that only the lost network explains. Who has just read so is told again at the next tap. */
  tellNetworkLost(): void {
    const hasJustRead = performance.now() - this.noticeClosed < JUST_READ;
    if (!hasJustRead || this.lastTap.recent !== undefined) this.noInternetConnectionAlert();
  }

  /** The network is back. */
  async closeNetworkNotice(): Promise<void> {
    await (await this.networkNotice)?.dismiss();
  }

  /** For a sheet that would cover the notice of a lost network: ends when there is none, or none any more. */
  async networkNoticeClosed(): Promise<void> {
    await (await this.networkNotice)?.onDidDismiss();
  }
}

/** A screen reader calls an alert by its title; without one, by what it says. */
function nameByMessage(alert: HTMLIonAlertElement): void {
  const dialog = alert.querySelector('[aria-describedby]:not([aria-labelledby])');
  dialog?.setAttribute('aria-labelledby', dialog.getAttribute('aria-describedby') ?? '');
  dialog?.removeAttribute('aria-describedby');
}

function alertButtons(buttons: AlertOptions['buttons']): (string | AlertButton)[] {
  const given = buttons?.length ? buttons : ['Okay'];
  const [only] = given;
  if (given.length > 1 || only === undefined) return given;
  if (typeof only === 'string') return [{ text: only, role: 'cancel', cssClass: 'single-btn' }];
  return [{ ...only, cssClass: [only.cssClass ?? [], 'single-btn'].flat().join(' ') }];
}

function answerClass(answer: 'no' | 'yes', loses: Question['loses']): string {
  if (!loses) return '';
  return answer === loses ? 'loses' : 'keeps';
}

/** Alerts look alike: a class of the caller's counts only where the style sheet knows it. */
function alertClass({ cssClass, hiderHeader, message }: AlertOptions): string[] {
  return [
    'app-alert',
    ...(cssClass === AVAILABILITY_POPUP ? [AVAILABILITY_POPUP] : []),
    ...(hiderHeader ? ['hide-title'] : []),
    ...(message ? [] : ['hide-message']),
  ];
}
