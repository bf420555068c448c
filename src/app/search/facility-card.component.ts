import { Component, computed, input, output } from '@angular/core';
import { isProviderWithJobTypeLocal } from '@app/core/jobs/job-pay-rules';
import { milesFromHome, placeLine, recordName, roleLine } from '@app/core/jobs/job-texts';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { CardTap } from '@app/ui/list/card-tap';
import { FacilityPictureComponent } from '@app/ui/list/facility-picture.component';
import { OtherJobTypesComponent } from '@app/ui/list/other-job-types.component';
import { RoleLineComponent } from '@app/ui/list/role-line.component';
import { facilityPay } from './facility-pay';
import type { ClientShiftSummary } from './facility-records';

/** One facility in the list of per-diem work: for whom it has shifts, where, and what they pay. */
@Component({
  selector: 'app-facility-card',
  imports: [FacilityPictureComponent, IconComponent, OtherJobTypesComponent, RoleLineComponent],
  templateUrl: './facility-card.component.html',
  styleUrl: '../ui/list/card.scss',
  styles: `
    /* With large text it takes a line of its own. */
    .foot > :first-child:not(.call) {
      flex: 1 1 6rem;
      padding-block: var(--app-space-2);
    }
  `,
})
export class FacilityCardComponent {
  readonly facility = input.required<ClientShiftSummary>();
  /** The number of open shifts is told. */
  readonly isCounted = input(false);
  readonly tapped = output<CardTap>();

  protected readonly name = computed(() => recordName(this.facility()));
  protected readonly place = computed(() => placeLine(this.facility()));
  protected readonly role = computed(() => roleLine(this.facility()));
  protected readonly pay = computed(() => facilityPay(this.facility()));
  protected readonly openShifts = computed(() => {
    const { noOfShifts } = this.facility();
    if (!this.isCounted()) return 'Open Shifts';
    return noOfShifts === 1 ? '1 Shift Open' : `${noOfShifts} Shifts Open`;
  });
  protected readonly distance = computed(() => {
    const { distance, offeringId, jobTypeId } = this.facility();
    return isProviderWithJobTypeLocal(offeringId, jobTypeId) ? undefined : milesFromHome(distance);
  });
}
