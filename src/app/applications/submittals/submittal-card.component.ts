import { Component, computed, inject, input, output } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { isProviderWithStaff } from '@app/core/jobs/job-pay-rules';
import { roleLine } from '@app/core/jobs/job-texts';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { RoleLineComponent } from '@app/ui/list/role-line.component';
import { SubmittalStatusCode } from '../submittal-records';
import { applicationStatuses } from '../submittal-rules';
import type { Application } from './application-lists';
import { checkForAutoOffer, verifyInterviewed } from './card-rules';
import { ProgressStepsComponent } from './progress-steps.component';
import { payLines } from './staff-pay';

const choosable: readonly (string | undefined)[] = [
  SubmittalStatusCode.ApprovedBySalesRep,
  SubmittalStatusCode.AwaitingApproval,
  SubmittalStatusCode.SubmittedToClient,
  SubmittalStatusCode.Interviewing,
];

/** One application: the job, how far it has come, and what the candidate can tell about it. */
@Component({
  selector: 'app-submittal-card',
  imports: [CustomCheckboxComponent, IconComponent, ProgressStepsComponent, RoleLineComponent],
  templateUrl: './submittal-card.component.html',
  host: { role: 'group', '[attr.aria-label]': 'name()' },
  styleUrls: ['../../ui/list/card.scss', './submittal-card.component.scss'],
})
export class SubmittalCardComponent {
  private readonly overlays = inject(OverlayService);
  private readonly permissions = inject(PermissionsService);

  readonly application = input.required<Application>();
  /** Of the job type. */
  readonly icon = input('');
  /** There are several to choose between. */
  readonly isTopChoice = input(false);
  readonly isTop = input(false);
  readonly opened = output();
  readonly selectChoice = output();
  readonly toggleInterviewed = output();

  protected readonly card = computed(() => this.application().card);
  protected readonly place = computed(() =>
    [this.card().city, this.card().state].filter(Boolean).join(', '),
  );
  protected readonly role = computed(() => roleLine(this.card()));
  protected readonly name = computed(() => `${this.role()}, ${this.card().clientName}`);
  protected readonly isProviderStaff = computed(() =>
    isProviderWithStaff(this.card().offeringId, this.card().jobTypeId),
  );
  protected readonly pay = computed(() => payLines(this.card()));
  protected readonly isAutoOffer = computed(() => checkForAutoOffer(this.card()));
  protected readonly isAutoSubmit = computed(
    () =>
      this.card().displayAutoSubmitBanner === true &&
      this.permissions.hasPermission(MobilePermission.AUTO_SUBMIT_PERMISSION),
  );
  protected readonly canBeTop = computed(
    () => this.isTopChoice() && choosable.includes(this.card().statusCode),
  );
  /** An offer that a tap on the card opens. */
  protected readonly awaitsAnswer = computed(() => {
    const { displayInMobile, lastAction, statusCode = '' } = this.card();
    const isOffer = applicationStatuses.offeredStatuses.includes(statusCode);
    return isOffer && displayInMobile === true && !lastAction;
  });
  protected readonly asksForInterview = computed(() => verifyInterviewed(this.card()));

  protected readonly status = computed(() => {
    const { appliedDate, submittedDate, msp, status, statusCode, lastAction } = this.card();
    if (!appliedDate && !submittedDate && !msp) return undefined;
    const isApplied = Boolean(appliedDate || msp);
    const isOffer = !isApplied && applicationStatuses.offeredStatuses.includes(statusCode ?? '');
    const date = formatDate(appliedDate || submittedDate, 'MM/DD/YYYY');
    return {
      text: [isApplied ? 'Applied' : status, date].filter(Boolean).join(' '),
      // An accepted one waits for nothing.
      look: isOffer ? (lastAction?.startsWith('OFFER_ACCEPTED') ? 'success' : 'accent') : '',
    };
  });

  protected smsPopover(event: Event): void {
    const message =
      'This facility may extend offers without interviewing; be prepared to accept if selected.';
    void this.overlays.showInfoPopover(event, message);
  }
}
