import { Service, inject } from '@angular/core';
import { NetworkStatus } from '@app/core/device/network-status';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { SessionStore } from '@app/core/session/session-store';
import { StorageKeys } from '@app/core/storage/storage-keys';

/** What can happen to the app only in a browser: other tabs with the same session, and areas lost with the network. */
@Service()
export class BrowserTab {
  private readonly feedback = inject(FeedbackService);
  private readonly network = inject(NetworkStatus);
  private readonly session = inject(SessionStore);

  watch(): void {
    // Who signs out in one tab must not leave the own file open in another.
    addEventListener('storage', ({ key, newValue }) => {
      if (key === StorageKeys.USER_INFO && newValue === null) this.session.endSession();
    });
    // A sheet that was never opened can't be fetched without a network: the tap must not stay unanswered.
    addEventListener('unhandledrejection', () => {
      if (!this.network.connected()) this.feedback.noInternetConnectionAlert();
    });
  }
}
