import { Component, computed, input } from '@angular/core';
import { milesFromHome, roleLine } from '@app/core/jobs/job-texts';
import { facilityPay } from '@app/search/facility-pay';
import type { FacilityShiftDetails } from '@app/search/facility-records';
import { RoleLineComponent } from '@app/ui/list/role-line.component';
import { availableShifts, type FacilityRecord } from './facility-facts';

/** What the facility's shifts are, and what they pay. */
@Component({
  selector: 'app-shift-pay',
  imports: [RoleLineComponent],
  template: `
    <h2><app-role-line [text]="role()" /></h2>
    @if (facility().minRate || pay().length > 0) {
      <div class="pay">
        @if (facility().minRate) {
          <p class="label">Estimated Shift Pay</p>
        }
        @for (line of pay(); track line.unit) {
          <p class="amount" [class.hourly]="line.unit.endsWith('/HR')">
            {{ line.amount }}<small>{{ line.unit }}</small>
          </p>
        }
      </div>
    }
    @if (distance(); as text) {
      <p class="where">{{ text }}</p>
    }
    @if (details()?.openClientShifts?.length) {
      <div class="app-tags"><span class="app-tag accent">Open Shifts</span></div>
    }
    @if (isPending()) {
      <span class="app-skeleton" aria-hidden="true"></span>
    } @else if (showsShiftTypes() && shifts().length > 0) {
      <div class="when" role="group" aria-label="Available shifts">
        <span class="label">Available Shifts:</span>
        @for (shift of shifts(); track shift) {
          <span class="shift" [attr.data-shift]="shift">{{ shift }}</span>
        }
      </div>
    } @else if (showsShiftTypes() && details() && !details()?.openClientShifts?.length) {
      <p class="work">No open shifts right now. New ones will appear here.</p>
    }
  `,
  styleUrl: '../../../ui/list/card.scss',
})
export class ShiftPayComponent {
  readonly facility = input.required<FacilityRecord>();
  readonly details = input<FacilityShiftDetails>();
  readonly isPending = input(false);
  readonly showsShiftTypes = input(false);

  protected readonly role = computed(() => roleLine(this.facility()));
  protected readonly pay = computed(() => facilityPay(this.facility()));
  protected readonly distance = computed(() => milesFromHome(this.facility().distance));
  protected readonly shifts = computed(() => availableShifts(this.details() ?? {}));
}
