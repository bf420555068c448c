import { Component, computed, inject, input } from '@angular/core';
import {
  ICON_CLOCK_NEW,
  ICON_INFO,
  ICON_LOCATION_SHADOW,
  ICON_STETHOSCOPE,
} from '@app/core/app-icons';
import { getShiftIconDetails } from '@app/core/calculations';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { placeLine } from '@app/core/jobs/job-texts';
import { dollars } from '@app/core/money';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { JobDetailsRecord } from '../../job-details-record';
import type { JobPayDetails } from '../../job-pay-package';
import { takeHomeHelp } from '../package-rules';

/** Whose pay this is, and what is left of a week's after taxes. */
@Component({
  selector: 'app-pay-summary',
  imports: [IconComponent],
  templateUrl: './pay-summary.component.html',
  styleUrl: './pay-summary.component.scss',
})
export class PaySummaryComponent {
  private readonly overlays = inject(OverlayService);

  readonly job = input.required<JobDetailsRecord>();
  /** None while they don't belong to what is chosen. */
  readonly figures = input<JobPayDetails>();
  readonly isPending = input(false);
  /** Nobody can say for what is chosen now. Its place stays, so that nothing moves under the finger. */
  readonly isUnknown = input(false);

  protected readonly roleIcon = ICON_STETHOSCOPE;
  protected readonly placeIcon = ICON_LOCATION_SHADOW;
  protected readonly hoursIcon = ICON_CLOCK_NEW;
  protected readonly infoIcon = ICON_INFO;

  protected readonly isPermanent = computed(() => this.job().jobType === 'Permanent');
  protected readonly role = computed(() => {
    const { profession, specialty, jobType } = this.job();
    const career = [profession, specialty].filter(Boolean).join(', ');
    return [career, this.isPermanent() ? 'Staff' : jobType].filter(Boolean).join('\u00a0- ');
  });
  protected readonly place = computed(() => placeLine(this.job()));
  protected readonly salary = computed(() => {
    const { salary } = this.job();
    return salary ? dollars.format(salary) : undefined;
  });
  protected readonly shifts = computed(() => {
    const { shiftType = '', shiftPerWeek } = this.job();
    return {
      text: [shiftType, `${shiftPerWeek ?? 0} shifts`].filter(Boolean).join(' x '),
      ...getShiftIconDetails(shiftType),
    };
  });
  protected readonly takeHome = computed(() => {
    const amount = this.figures()?.weeklyTakeHomeTaxRevenue_1;
    return amount ? dollars.format(amount) : undefined;
  });
  protected readonly help = computed(() => takeHomeHelp(this.figures() ?? {}));

  protected async explain(event: Event): Promise<void> {
    await this.overlays.showInfoPopover(event, this.help());
  }
}
