import { Service, inject } from '@angular/core';
import type {
  ActionSheetOptions,
  AlertButton,
  AlertOptions as IonicAlertOptions,
  ToastOptions,
} from '@ionic/angular';
import { dial } from '../device/dialler';
import { LastTap } from '../device/last-tap';
import { NetworkStatus } from '../device/network-status';
import { environment } from '../settings/environment';
import { GlobalService } from '../global.service';
import { lastLeaving } from '../navigation/asked-here';
import { type Markup, toHtml } from './markup';
import { OverlayControllers } from './overlay-controllers';
import { PlatformInfo } from '../settings/platform-info';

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

interface ShownToast {
  readonly toast: HTMLIonToastElement;
  /** By `performance.now()`. */
  readonly since: number;
}

export type ImageSource = 'camera' | 'gallery' | 'browser';
type RecordChange = 'edit' | 'delete';

/** Milliseconds in which nobody has forgotten the notice of a lost network. */
const JUST_READ = 2000;
/** Milliseconds after which a person has seen a message: an earlier tap was meant for something else. */
const SEEN = 1000;

const AVAILABILITY_POPUP = 'myschedule-availability-popup';

/** Loaders, toasts, alerts and action sheets, alike on every screen. */
@Service()
export class FeedbackService {
  private readonly global = inject(GlobalService);
  private readonly lastTap = inject(LastTap);
  private readonly network = inject(NetworkStatus);
  private readonly platform = inject(PlatformInfo);
  private readonly controllers = inject(OverlayControllers);

  private readonly shownLoaders = new Set<HTMLIonLoadingElement>();
  private readonly shownToasts = new Map<string, ShownToast>();
  private closing: Promise<unknown> = Promise.resolve();
  private dismissals = 0;
  /** Until somebody closes it. */
  private networkNotice: Promise<HTMLIonAlertElement | undefined> | undefined;
  private noticeClosed = -Infinity;
  private isActionSheetOpening = false;

  /**
   * Completes when the loader is up, or when it isn't needed any more. `after`: milliseconds before which nobody would
   * notice that they wait.
   */
  async presentLoader(message?: string, { after = 0 } = {}): Promise<void> {
    const dismissalsBefore = this.dismissals;
    if (after) await new Promise((wake) => setTimeout(wake, after));
    if (dismissalsBefore !== this.dismissals) return;
    if (!this.network.connected()) return;
    // A loader that can't be fetched must not end what it is shown for.
    const loaders = await this.controllers.loaders().catch(() => undefined);
    const loader = await loaders?.create(loaderOptions(message));
    if (!loader) return;
    // Its call or its session may have ended meanwhile: nobody would close this loader then.
    if (dismissalsBefore !== this.dismissals) {
      loader.remove();
      return;
    }
    this.shownLoaders.add(loader);
    await loader.present();
    if (!this.shownLoaders.has(loader)) this.close(loader);
  }

  /** Closes every loader, also those of other calls and those that are still on their way. */
  dismissLoader(): void {
    this.dismissals++;
    for (const loader of this.shownLoaders) this.close(loader);
    this.shownLoaders.clear();
  }

  /** Completes when no loader is on its way out any more. False: a call still runs below one. */
  async loaderClosed(): Promise<boolean> {
    await this.closing;
    return this.shownLoaders.size === 0;
  }

  /** One after the other: when two close together, the page stays hidden from screen readers. */
  private close(loader: HTMLIonLoadingElement): void {
    const close = () => loader.dismiss();
    this.closing = this.closing.then(close, close);
  }

  async presentToast(
    message: string,
    options: {
      duration?: number;
      position?: 'top' | 'middle' | 'bottom';
      color?: string;
      cssClass?: string;
    } = {},
  ): Promise<void> {
    await this.showToast({ message, duration: 5000, position: 'top', ...options });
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
    await this.showToast({
      message: msg,
      position: pos,
      color: 'danger',
      buttons: [{ text: buttonLabel, role: 'cancel' }],
      ...(duration === undefined ? {} : { duration }),
    });
  }

  /** The same message again takes the place of the one that still stands: each would have to be closed. */
  private async showToast(options: ToastOptions & { readonly message: string }): Promise<void> {
    const toasts = await this.controllers.toasts();
    const header = options.position === 'top' ? await shownHeader() : undefined;
    const toast = await toasts.create({
      ...options,
      message: toHtml(options.message),
      ...(header && { positionAnchor: header }),
    });
    void this.shownToasts.get(options.message)?.toast.dismiss();
    this.shownToasts.set(options.message, { toast, since: performance.now() });
    await toast.present();
  }

  /**
   * For another try: what was said before the tap for it doesn't hold any more. Every call to the platform does this
   * by itself.
   */
  dismissToasts(tappedAt = Infinity): void {
    this.dismiss(({ since }) => tappedAt - since >= SEEN);
  }

  /** What stays until it is closed would follow the person to whatever comes next: more another page. */
  dismissSeenToasts(): void {
    const now = performance.now();
    this.dismiss(({ toast, since }) => !toast.duration && now - since >= SEEN);
  }

  private dismiss(isOver: (each: ShownToast) => boolean): void {
    for (const [message, each] of this.shownToasts) {
      if (!isOver(each)) continue;
      void each.toast.dismiss();
      this.shownToasts.delete(message);
    }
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

  /** True when the person says yes. */
  async ask({ header, message, no, yes, loses }: Question): Promise<boolean> {
    const alert = await this.presentAlert({
      ...(header ? { header } : { hiderHeader: true }),
      message,
      buttons: [
        { text: no, role: 'cancel', cssClass: answerClass('no', loses) },
        { text: yes, role: 'yes', cssClass: answerClass('yes', loses) },
      ],
    });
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
    if (this.isActionSheetOpening) return undefined;
    this.isActionSheetOpening = true;
    const leaving = lastLeaving();
    try {
      const actionSheets = await this.controllers.actionSheets();
      if (leaving !== lastLeaving()) return undefined;
      const sheet = await actionSheets.create({ cssClass: 'actionsheet-menu-class', ...options });
      await sheet.present();
      return sheet;
    } finally {
      this.isActionSheetOpening = false;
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

/** As Ionic keeps it: no more `presented` from the moment it is left. */
interface Sheet extends HTMLElement {
  readonly presented: boolean;
}

/** A message stands below it: the way back must stay in reach. A sheet that slides takes its header along. */
async function shownHeader(): Promise<HTMLElement | undefined> {
  const sheets = [...document.querySelectorAll<Sheet>('ion-modal')].filter(
    (each) => each.presented,
  );
  const slides = sheets.flatMap(({ shadowRoot }) => shadowRoot?.getAnimations() ?? []);
  await Promise.allSettled(slides.map((each) => each.finished));
  return [...document.querySelectorAll<HTMLElement>('ion-header')]
    .filter((each) => each.offsetParent && each.closest<Sheet>('ion-modal')?.presented !== false)
    .at(-1);
}

function loaderOptions(message?: string) {
  if (!environment.agencyConfig.useNewLoader) return { message: 'Loading...' };
  return {
    message: toHtml(message),
    spinner: null,
    translucent: true,
    showBackdrop: false,
    cssClass: 'loaderBg',
  };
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
