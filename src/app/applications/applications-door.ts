import { inject, Service } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import type {
  SubmittalListChoice,
  SubmittalNavigation,
  SubmittalPushNotificationData,
} from '@app/core/hand-over';
import { PageRouter } from '@app/core/navigation/page-router';

const ADDRESS = '/user/submittals';
const WAY_BACK: SubmittalNavigation = { profileProgressBar: 'SubmittalProgressBarToProfile' };

/** The list of applications, opened on what somebody came for. */
@Service()
export class ApplicationsDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  get isOpen(): boolean {
    return this.pages.isShown(ADDRESS);
  }

  /** Without a wish: all applications of the candidate's main job type. False: the person stayed elsewhere. */
  open(wish: SubmittalNavigation = {}): Promise<boolean> {
    const before = this.global.submittalNavigationObj;
    this.global.submittalNavigationObj = wish;
    return this.pages.go(ADDRESS, {}, () => (this.global.submittalNavigationObj = before));
  }

  /** On the application of a tapped notification, which then opens above the list. */
  openPushed(push: SubmittalPushNotificationData): Promise<boolean> {
    const { submittalPushNotificationData: pushes } = this.global;
    pushes.next(push);
    return this.pages.go(ADDRESS, {}, () => {
      // Another one may have been tapped meanwhile.
      if (pushes.value === push) pushes.next(undefined);
    });
  }

  /** Before the list sends somebody to another screen, whose way back leads to this choice again. */
  keep(choice: SubmittalListChoice): void {
    this.global.submitalAsscitedJobtype = choice;
    this.global.submittalNavigationObj = WAY_BACK;
  }

  /** The way back of a screen to which the list has sent somebody. False: it hasn't. */
  goBack(): boolean {
    if (!this.global.submittalNavigationObj?.profileProgressBar) return false;
    void this.open(WAY_BACK);
    return true;
  }
}
