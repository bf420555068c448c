import { Service, inject } from '@angular/core';
import { isLostFile } from '@app/core/requests/lost-file';
import { NetworkStatus } from '@app/core/device/network-status';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { ConfigurationService } from '@app/core/settings/configuration.service';
import { SessionStore } from '@app/core/session/session-store';
import { StorageKeys } from '@app/core/storage/storage-keys';

/** What can happen to the app only in a browser: other tabs with the same session, and areas lost with the network. */
@Service()
export class BrowserTab {
  private readonly configuration = inject(ConfigurationService);
  private readonly feedback = inject(FeedbackService);
  private readonly network = inject(NetworkStatus);
  private readonly session = inject(SessionStore);

  private isAsking = false;
  /** What the browser said of the part that was missing last. */
  private missing?: string;

  watch(): void {
    // Who signs out in one tab must not leave the own file open in another.
    addEventListener('storage', ({ key, newValue }) => {
      if (key === StorageKeys.USER_INFO && newValue === null) this.session.endSession();
    });
    // A sheet that was never opened can't be fetched without a network, nor once a newer version of the app has
    // taken the place of this one: the tap must not stay unanswered.
    addEventListener('unhandledrejection', ({ reason }) => {
      if (!this.network.connected()) this.feedback.noInternetConnectionAlert();
      else if (isLostFile(reason)) void this.tellMissing(reason.message);
    });
    // It would draw a torn page in the place of each icon that it can't fetch.
    addEventListener('error', ({ target }) => hideUntilOnline(target), { capture: true });
  }

  /** The next tap fetches it again. Only when that fails, too, a fresh start may help: it costs what was typed. */
  private async tellMissing(part: string): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    const isReachable = await this.configuration.isReachable();
    if (!isReachable) this.feedback.noInternetConnectionAlert();
    else if (part === this.missing) await this.offerFreshStart();
    else {
      this.missing = part;
      const message = 'This part of the app couldn’t be loaded. Please try again.';
      void this.feedback.presentToast(message, { color: 'danger' });
    }
    this.isAsking = false;
  }

  private async offerFreshStart(): Promise<void> {
    const question = this.feedback.ask({
      message: 'This part of the app couldn’t be loaded. There may be a newer version.',
      no: 'Not Now',
      yes: 'Reload',
    });
    // What asks may be missing as well.
    if (await question.catch(() => false)) location.reload();
  }
}

function hideUntilOnline(picture: EventTarget | null): void {
  if (!(picture instanceof HTMLImageElement) || picture.alt) return;
  const { src, style } = picture;
  style.visibility = 'hidden';
  const showAgain = () => {
    style.visibility = '';
    picture.src = src;
  };
  addEventListener('online', showAgain, { once: true });
}
