import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { AppLifecycle } from '@app/core/device/app-lifecycle';
import { SessionStore } from '@app/core/session/session-store';
import { Platform } from '@ionic/angular/platform';

/** Whatever lies over a page. */
const COVERS = ['ion-alert', 'ion-action-sheet', 'ion-loading', 'ion-modal', 'ion-popover']
  .map((tag) => `${tag}:not(.overlay-hidden)`)
  .join();
/** Ionic closes sheets and the menu at 99 and 100; at 0 it would leaf through pages long left. */
const PRIORITY = 10;

/** The back button of an Android phone does what the arrow on the screen does, and leaves the app at its start. */
@Service()
export class BackButton {
  private readonly app = inject(AppLifecycle);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);

  start(): void {
    void this.app.takeOverBackButton();
    this.platform.backButton.subscribeWithPriority(PRIORITY, () => this.goBack());
  }

  private goBack(): void {
    const cover = [...document.querySelectorAll(COVERS)].at(-1);
    const arrows = (cover ?? document).querySelectorAll<HTMLElement>('img[alt="Back"]');
    const arrow = [...arrows].find((each) => each.offsetParent);
    if (arrow) arrow.click();
    // What is still open here waits for an answer.
    else if (!cover) this.goToStart();
  }

  private goToStart(): void {
    const start = this.session.isUserLoggedIn() ? '/user/dashboard' : '/home';
    if (this.router.url.startsWith(start)) void this.app.minimize();
    else void this.router.navigateByUrl(start);
  }
}
