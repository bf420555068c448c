import { Component, computed, DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NotificationApi } from '@app/core/api/notification-api';
import { GlobalService } from '@app/core/global.service';
import { preload } from '@app/core/idle';
import { ledHereAgain } from '@app/core/navigation/led-here-again';
import type { Notice } from '@app/core/notices/notice';
import { NOTICE_WAYS } from '@app/core/notices/notice-ways';
import { SessionStore } from '@app/core/session/session-store';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { filter, firstValueFrom, map, startWith } from 'rxjs';
import { SignInFirstComponent } from '../sign-in-first.component';
import { NotificationCardComponent } from './notification-card.component';
import { groupFor, type ListedNotification, type Target } from './notification-groups';
import { NotificationListState } from './notification-list.state';

/** What the agency has sent, by subject, and the way to what each notification speaks of. */
@Component({
  selector: 'app-notification',
  imports: [
    CustomButtonsComponent,
    HeaderComponent,
    IconComponent,
    IonContent,
    IonSpinner,
    LoadFailedComponent,
    NotificationCardComponent,
    SignInFirstComponent,
  ],
  providers: [NotificationListState],
  templateUrl: './notification.page.html',
  styleUrl: './notification.page.scss',
})
export class NotificationPage {
  private readonly api = inject(NotificationApi);
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly noticeWays = inject(NOTICE_WAYS);
  protected readonly list = inject(NotificationListState);

  protected readonly isVisitor = computed(
    () => this.session.getUserInfo().candidateId === undefined,
  );
  private readonly ledHereAgain = ledHereAgain();

  constructor() {
    // Some lead to a web page, which a phone's browser allows only shortly after the tap.
    preload(this.noticeWays);
    inject(DestroyRef).onDestroy(() => this.ionViewWillLeave());
  }

  ionViewWillEnter(): void {
    if (this.global.isNotificationPageOpen || this.isVisitor()) return;
    this.global.isNotificationPageOpen = true;
    this.ledHereAgain
      .pipe(
        startWith(undefined),
        map(() => this.router.parseUrl(this.router.url).queryParams as Target),
        // The first tells how the page was opened; a push may lead here again while it is shown.
        filter(({ subcategory }, index) => index === 0 || subcategory !== undefined),
      )
      .subscribe((target) => void this.show(target));
  }

  ionViewWillLeave(): void {
    this.global.isNotificationPageOpen = false;
    this.list.leave();
  }

  protected async reload(): Promise<void> {
    await this.list.load();
  }

  /** Opens what a notification speaks of. */
  protected async goToDetails(
    item: ListedNotification,
    card?: NotificationCardComponent,
  ): Promise<void> {
    const ways = await this.noticeWays();
    if (await ways.openEntry(item)) this.list.markSeen(item);
    // One that leads nowhere is there to be read.
    else if (!ways.leadsAnywhere(item)) card?.isShowMore.set(true);
  }

  private async show(target: Target): Promise<void> {
    const loading = this.list.load();
    // Once: coming back from where it leads, the person finds the list.
    if (target.subcategory) {
      await this.router.navigate([], { queryParams: {}, replaceUrl: true });
    }
    if (!(await loading)) return;
    const { subcategory: subCategory, category } = target;
    if (subCategory === 'MISSING_TIMESHEET' || subCategory === 'TIMESHEET_POLICY') {
      await (await this.noticeWays()).openEntry({ category, subCategory });
      return;
    }
    this.list.open.set(groupFor(target));
    if (subCategory === 'PAY_DETAILS') await this.showPay(target);
  }

  private async showPay({ notificationId, jobId }: Target): Promise<void> {
    const listed = this.list.findPay({ notificationId, jobId });
    if (listed) return this.goToDetails(listed);
    const named = notificationId
      ? await this.fetch(notificationId)
      : { category: 'PAY_DETAILS', jobId };
    if (named) await (await this.noticeWays()).openEntry(named);
  }

  /** One that isn't among the newest. */
  private fetch(notificationId: string): Promise<Notice | null> {
    const request = firstValueFrom(this.api.getNotificationDetailsById(notificationId));
    return request.catch(() => null);
  }
}
