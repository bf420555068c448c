import { Component, computed, inject, input, output } from '@angular/core';
import { FileDueComponent } from '@app/compliance/file-due.component';
import type { AssignmentCard } from '@app/core/api/assignment-card';
import { ICON_CALENDAR_1 } from '@app/core/app-icons';
import { daysUntil } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import { Today } from '@app/core/today';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { cardDates } from '../assignment-texts';
import { ComplianceGaugeComponent } from '../compliance-gauge.component';
import { DaysLeftComponent } from '../days-left.component';
import { gaugeColour, type Segment } from './assignment-lists';

export type AssignmentCardTap = 'details' | 'compliance' | 'extension' | 'return';

/** One assignment of the list, with what can be done about it while it is to come, runs or is over. */
@Component({
  selector: 'app-assignment-card',
  imports: [
    ComplianceGaugeComponent,
    CustomButtonsComponent,
    DaysLeftComponent,
    FileDueComponent,
    IconComponent,
    IonToggle,
  ],
  host: { class: 'app-card' },
  templateUrl: './assignment-card.component.html',
  styleUrl: './assignment-card.component.scss',
})
export class AssignmentCardComponent {
  private readonly today = inject(Today).date;

  readonly assignment = input.required<AssignmentCard>();
  readonly segment = input.required<Segment>();
  readonly tapped = output<AssignmentCardTap>();
  /** Whether the candidate wants to hear of new jobs there. */
  readonly noticeChanged = output<boolean>();

  protected readonly icon = ICON_CALENDAR_1;
  protected readonly dates = computed(() => cardDates(this.assignment()));
  protected readonly isPermanent = computed(() => this.assignment().jobTypeId === JobType.Staff);
  protected readonly colour = computed(() => gaugeColour(this.assignment().compliancePercentage));
  /** Days until the file is due; none when it is complete or that day has passed. */
  protected readonly fileDue = computed(() => {
    const { fileComplete, fileDueDate } = this.assignment();
    const days = fileDueDate && !fileComplete ? daysUntil(fileDueDate, this.today()) : -1;
    return days < 0 ? undefined : days;
  });
}
