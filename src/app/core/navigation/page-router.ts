import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { GlobalService } from '../global.service';

export type PageQuery = Readonly<Record<string, number | string | boolean | null | undefined>>;

/** Leads to pages, and says whether somebody has come there: who has typed something may stay with it. */
@Service()
export class PageRouter {
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);

  isShown(path: string): boolean {
    return this.router.url.split('?')[0] === path;
  }

  /**
   * The address says what the page is opened for: it is read on entering, and on `ledHereAgain()`. True: the page is
   * shown, whether or not it was before. When it isn't, `takeBack` takes away what was left for it on the way.
   */
  async go(path: string, queryParams: PageQuery = {}, takeBack?: () => void): Promise<boolean> {
    // The way back leads away from a page, not to what it was opened for before.
    await this.router.navigate([path], { queryParams, replaceUrl: this.isShown(path) });
    const isShown = this.isShown(path);
    if (!isShown) takeBack?.();
    return isShown;
  }

  /** As `go`, to a page that opens otherwise for whoever is led there: it asks `takeLead`. */
  lead(path: string, queryParams?: PageQuery, takeBack?: () => void): Promise<boolean> {
    this.global.isFromNotification = true;
    return this.go(path, queryParams, () => {
      this.global.isFromNotification = false;
      takeBack?.();
    });
  }

  /** Whether somebody has just been led to the page that asks. */
  takeLead(): boolean {
    const isLed = this.global.isFromNotification;
    this.global.isFromNotification = false;
    return isLed;
  }
}
