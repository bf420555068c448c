import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { GlobalService } from '@app/core/global.service';
import { SessionStore } from '@app/core/session-store';

/** Decides where a person stands when the app has come up. */
@Service()
export class Landing {
  private readonly global = inject(GlobalService);
  private readonly session = inject(SessionStore);
  private readonly router = inject(Router);

  /** A notification was tapped in this run: where it leads counts more than any landing. */
  hasClickedNotification = false;

  async choose(): Promise<void> {
    if (!this.session.isUserLoggedIn() && !this.global.isFromNotification) {
      if (this.router.url === '/') await this.router.navigateByUrl('/home');
    }
    this.global.isFromNotification = false;
  }
}
