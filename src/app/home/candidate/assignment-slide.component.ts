import { Component, computed, input, output } from '@angular/core';
import { addressLine, cardDates, extensionStatus } from '@app/assignments/assignment-texts';
import { ComplianceGaugeComponent } from '@app/assignments/compliance-gauge.component';
import { DaysLeftComponent } from '@app/assignments/days-left.component';
import { getFileDueDays } from '@app/compliance/file-due';
import { FileDueComponent } from '@app/compliance/file-due.component';
import type { AssignmentCard } from '@app/core/api/assignment-card';
import { ICON_CALENDAR_1, ICON_LOCATION_BLUE } from '@app/core/app-icons';
import { JobType } from '@app/core/options';
import { IconComponent } from '@app/ui/icon/icon.component';
import { PhoneLinkComponent } from '@app/ui/phone-link/phone-link.component';

export type AssignmentTap = 'details' | 'compliance' | 'extension' | 'rider';

/** An assignment on the home screen: when, where, and what it still needs. */
@Component({
  selector: 'app-assignment-slide',
  imports: [
    ComplianceGaugeComponent,
    DaysLeftComponent,
    FileDueComponent,
    IconComponent,
    PhoneLinkComponent,
  ],
  host: { class: 'app-card' },
  templateUrl: './assignment-slide.component.html',
  styleUrl: './assignment-slide.component.scss',
})
export class AssignmentSlideComponent {
  readonly assignment = input.required<AssignmentCard>();
  readonly tapped = output<AssignmentTap>();

  protected readonly icons = { calendar: ICON_CALENDAR_1, place: ICON_LOCATION_BLUE };
  protected readonly isPermanent = computed(() => this.assignment().jobTypeId === JobType.Staff);
  protected readonly dates = computed(() => cardDates(this.assignment()));
  protected readonly address = computed(() => addressLine(this.assignment()));
  protected readonly isFileDue = computed(() => getFileDueDays(this.assignment()).msg !== '');
  protected readonly extension = computed(() => {
    const { extensionRequestId, extensionRequestStatus } = this.assignment();
    return extensionRequestId
      ? `Extension Status: ${extensionStatus(extensionRequestStatus)}`
      : 'Extension Details';
  });
}
