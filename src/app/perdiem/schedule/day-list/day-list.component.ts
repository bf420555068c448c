import { Component, computed, inject } from '@angular/core';
import { AssignmentActions } from '@app/assignments/assignment-actions';
import type { AssignmentCard } from '@app/core/api/assignment-card';
import {
  ICON_JOB_TYPE_PER_DIEM_SVG,
  ICON_JOB_TYPE_STAFF_SVG,
  ICON_JOB_TYPE_TRAVEL_SVG,
  ICON_MAP_PIN,
  ICON_UNAVAILABLE_SVG,
} from '@app/core/app-icons';
import { formatDate, getShiftIconDetails } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import { SchedulerShiftStatusesShort } from '@app/core/per-diem/scheduler-legends';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { shiftTypeNames } from '../../availability-rules';
import type { OpenShiftOfDay } from '../../schedule-records';
import { ShiftActions } from '../../shift-actions';
import { ShiftCardComponent } from '../../shifts/shift-card.component';
import { MyScheduleState } from '../my-schedule/my-schedule.state';
import { ScheduleAvailability } from '../my-schedule/schedule-availability';
import { OpenShiftCardComponent } from './open-shift-card.component';

const jobTypeIcons: Readonly<Record<string, string>> = {
  [JobType.PerDiem]: ICON_JOB_TYPE_PER_DIEM_SVG,
  [JobType.Travel]: ICON_JOB_TYPE_TRAVEL_SVG,
  [JobType.Staff]: ICON_JOB_TYPE_STAFF_SVG,
};

/** Everything on the chosen day, and what can be done with it. */
@Component({
  selector: 'app-day-list',
  imports: [LoadFailedComponent, OpenShiftCardComponent, ShiftCardComponent],
  templateUrl: './day-list.component.html',
  styleUrl: './day-list.component.scss',
  host: { class: 'app-stack' },
})
export class DayListComponent {
  protected readonly actions = inject(ShiftActions);
  protected readonly assignments = inject(AssignmentActions);
  protected readonly availabilities = inject(ScheduleAvailability);
  protected readonly state = inject(MyScheduleState);

  protected readonly statuses = SchedulerShiftStatusesShort;
  protected readonly title = computed(() => formatDate(this.state.day(), 'EEEE, MMMM d'));
  protected readonly availabilityIcons = computed(() => {
    const { shiftTypes = [] } = this.state.shown()?.availability ?? {};
    if (shiftTypes.length === 0) return [{ icon: ICON_UNAVAILABLE_SVG, name: '' }];
    return ['1', '3', '2']
      .filter((id) => shiftTypes.includes(id))
      .map((id) => {
        const name = shiftTypeNames[id] ?? '';
        return { icon: getShiftIconDetails(name).icon, name };
      });
  });

  protected iconOf({ jobTypeId }: AssignmentCard): string {
    return jobTypeIcons[jobTypeId] ?? ICON_MAP_PIN;
  }

  protected datesOf({ startDate, endDate }: AssignmentCard): string {
    const dates = [startDate, endDate].map((each) => formatDate(each, 'MMMM dd, yyyy'));
    return dates.filter(Boolean).join(' - ');
  }

  protected async request(shift: OpenShiftOfDay): Promise<void> {
    const { wholeDay = [], hours = [] } = this.state.shown()?.availability ?? {};
    const unavailabilityIds = [...wholeDay, ...hours.map((each) => each.unavailabilityId)];
    await this.actions.request(shift, { day: this.state.day(), unavailabilityIds });
  }
}
