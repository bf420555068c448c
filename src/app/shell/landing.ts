import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { GlobalService } from '@app/core/global.service';
import { SessionStore } from '@app/core/session-store';

/** Decides where a person stands when the app has come up. */
@Service()
export class Landing {
  private readonly global = inject(GlobalService);
  private readonly location = inject(Location);
  private readonly session = inject(SessionStore);
  private readonly router = inject(Router);

  /** A notification was tapped in this run: where it leads counts more than any landing. */
  hasClickedNotification = false;

  async choose(): Promise<void> {
    if (!this.session.isUserLoggedIn() && !this.global.isFromNotification) {
      // The router may still be on its way to the first page: the address knows where it goes.
      if (this.location.path() === '') await this.router.navigateByUrl('/home');
    }
    this.global.isFromNotification = false;
  }
}
