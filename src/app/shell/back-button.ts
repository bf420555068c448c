import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { AppLifecycle } from '@app/core/device/app-lifecycle';
import { isCovered, isLoading } from '@app/core/feedback/covers';
import { PageHistory } from '@app/core/navigation/page-history';
import { isInside, leavePage, stepBack } from '@app/core/navigation/ways-back';
import { Platform } from '@ionic/angular/platform';

/** Ionic closes sheets and the menu at 99 and 100; at 0 it would leaf through pages long left. */
const PRIORITY = 10;

/** The back button of an Android phone does what the arrow on the screen does, and leaves the app at its start. */
@Service()
export class BackButton {
  private readonly app = inject(AppLifecycle);
  private readonly pages = inject(PageHistory);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);

  start(): void {
    void this.app.takeOverBackButton();
    this.platform.backButton.subscribeWithPriority(PRIORITY, () => this.goBack());
  }

  private goBack(): void {
    if (isLoading() && !isCovered()) return;
    if (isInside()) stepBack();
    else if (leavePage()) return;
    else if (this.router.url.startsWith(this.pages.start)) void this.app.minimize();
    else this.pages.goBack();
  }
}
