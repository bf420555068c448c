import { Component, computed, input, output } from '@angular/core';
import {
  displayShiftType,
  isProviderWithJobTypeLocal,
  isProviderWithStaff,
} from '@app/core/jobs/job-pay-rules';
import { startText } from '@app/core/jobs/job-texts';
import type { MapRecord } from '@app/core/jobs/map-record';
import { jobPay, placeText, roleText, shiftPay } from '@app/core/jobs/map-texts';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';

/** What the info window tells of one job or shift. */
@Component({
  selector: 'app-map-info',
  imports: [CustomButtonsComponent],
  templateUrl: './map-info.component.html',
  styleUrl: './map-info.component.scss',
})
export class MapInfoComponent {
  readonly record = input.required<MapRecord>();
  readonly isShift = input(false);
  readonly isApplication = input(false);
  readonly showsDetailsButton = input(false);
  readonly showsHeart = input(false);
  readonly closed = output();
  readonly detailsWanted = output<MapRecord>();

  protected readonly role = computed(() => roleText(this.record(), this.isShift()));
  protected readonly place = computed(() => placeText(this.record()));
  protected readonly pay = computed(() =>
    this.isShift() ? shiftPay(this.record(), this.isApplication()) : jobPay(this.record()),
  );

  private readonly isProviderStaff = computed(() => {
    const { offeringId, jobTypeId } = this.record();
    return !this.isShift() && isProviderWithStaff(offeringId, jobTypeId);
  });
  protected readonly jobTitle = computed(() =>
    this.isProviderStaff() ? this.record().jobTitle : undefined,
  );
  protected readonly shiftType = computed(() =>
    this.isShift() || this.isProviderStaff() ? undefined : displayShiftType(this.record()),
  );
  protected readonly start = computed(() => {
    const { offeringId, jobTypeId, jobType, startDate, duration } = this.record();
    if (this.isShift() || !duration || isProviderWithJobTypeLocal(offeringId, jobTypeId)) {
      return undefined;
    }
    const start = startText(startDate, new Date());
    return jobType === 'Permanent' ? start : `${start} | ${duration}`;
  });
  protected readonly hasFooter = computed(
    () => this.showsHeart() || !!this.shiftType() || !!this.start(),
  );
}
