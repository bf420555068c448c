import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { GlobalService } from '@app/core/global.service';
import { type LoginRedirectParams, NOTICE_WAYS } from '@app/core/notices/notice-ways';
import { setSchedulerJsonInRequestForShift } from '@app/core/preference/job-preference-convert';
import { BiometricService } from '@app/core/session/biometric.service';
import { SessionStore } from '@app/core/session/session-store';
import type { LoginResult, SignInCredentials } from '@app/core/session/sign-in.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { JobService } from '@app/jobs/job.service';
import { standardPackage } from '@app/jobs/job-pay-package';
import { ShiftService } from '@app/perdiem/shift.service';
import { FacilityService } from '@app/search/facility.service';
import { firstValueFrom, Subject } from 'rxjs';
import { REFERRER } from '../entry-draft';
import { FirstPage } from '../first-page';
import { type Destination, destinationAfterSignIn } from '../landing-rules';

/** What follows a sign-in: where the candidate lands, and what is offered there. */
@Service({ autoProvided: false })
export class AfterSignIn {
  private readonly biometrics = inject(BiometricService);
  private readonly facilities = inject(FacilityService);
  private readonly firstPage = inject(FirstPage);
  private readonly global = inject(GlobalService);
  private readonly jobs = inject(JobService);
  private readonly noticeWays = inject(NOTICE_WAYS);
  private readonly platform = inject(PlatformInfo);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly shifts = inject(ShiftService);
  private readonly storage = inject(LocalStorageService);

  /** The pending job or shift is kept for the screen that goes on with it. */
  succeeded = false;

  async goOn(
    { username, password }: SignInCredentials,
    { userInfo, successCallBack }: LoginResult,
    { passwordMayHaveChanged }: { passwordMayHaveChanged: boolean },
  ): Promise<void> {
    this.succeeded = true;
    // The next person to sign up here wasn't sent by the same friend.
    sessionStorage.removeItem(REFERRER);
    this.global.jobSuggestionPageActionSubject = new Subject();
    // Nobody waits for it: without it the per-diem screens begin without a filter.
    this.prepareShiftFilter().catch(() => undefined);
    const query: LoginRedirectParams = this.router.routerState.snapshot.root.queryParams;
    await this.land(query);
    this.sendPayPackage(userInfo.appliedJobIds ?? []);
    if (successCallBack) {
      await this.biometrics.confirmBiometricPermission(username, password, {
        reset: passwordMayHaveChanged,
      });
    }
    // What a notification opens would cover that question.
    this.global.signedInSubject.next();
    if (query.gotoPage) void this.followNotification(query);
  }

  private async land(query: LoginRedirectParams): Promise<void> {
    const isPerDiem = Boolean(query.subcategory) && (await this.isPerDiemCandidate());
    const destination = destinationAfterSignIn(query, isPerDiem);
    if (destination?.queryParams?.['fromPerDiem']) this.global.backEvent.next(true);
    // Without such a page: a signed-in candidate has nothing to do on the sign-in page.
    if (!destination || !(await this.open(destination))) await this.firstPage.open();
  }

  /** From the first page on, to what has changed since the notification was sent. */
  private async followNotification(query: LoginRedirectParams): Promise<void> {
    await (await this.noticeWays()).goOnAfterSignIn(query);
  }

  /** False when there is no such page. */
  private open({ path, queryParams = {} }: Destination): Promise<boolean> {
    return this.router.navigate([path], { queryParams }).catch(() => false);
  }

  private async isPerDiemCandidate(): Promise<boolean> {
    return this.session.isPRNEnabled() && this.shifts.isCandidatePRN().catch(() => false);
  }

  /** Jobs that were applied for before the sign-in go with the standard package. */
  private sendPayPackage(jobIds: readonly number[]): void {
    const [first] = jobIds;
    if (first !== undefined) void this.jobs.createDealSheet(first, standardPackage(jobIds));
  }

  /** A device without a per-diem filter takes over the candidate's own, or gets an empty one. */
  private async prepareShiftFilter(): Promise<void> {
    if (!this.session.isPRNEnabled()) return;
    const own = await firstValueFrom(this.facilities.getSelectedShiftPreferenceWithoutDeviceID());
    if (own?.schedulerJson) return;
    const deviceId = await this.platform.getDeviceId();
    const other = await firstValueFrom(this.facilities.alternatePRNShift(deviceId));
    if (other?.schedulerJson) return;
    const notify = this.storage.getRecord<boolean>(StorageKeys.SHIFT_NOTIFICATION_STATUS) ?? null;
    const empty = setSchedulerJsonInRequestForShift({
      searchRequest: '{}',
      fcmRegistrationId: this.storage.getItem(StorageKeys.FCM_REGISTRATION_ID) ?? null,
      deviceId,
      notificationPrefMessage: notify,
      notify,
    });
    await firstValueFrom(this.facilities.setShiftNotificationStatus(empty, deviceId));
  }
}
