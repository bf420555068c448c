import { Component, computed, inject, input } from '@angular/core';
import type { AssignmentCard } from '@app/core/api/assignment-card';
import { Today } from '@app/core/today';
import { calculateDates, dayLabel } from './assignment-texts';

/** "Ending in 12 days". */
@Component({
  selector: 'app-days-left',
  template: `
    @if (days() !== undefined) {
      {{ label() }} <strong>{{ days() }}</strong> days
    }
  `,
  styles: `
    strong {
      display: inline-block;
      min-width: 1.75rem;
      border-radius: 8px;
      padding: 1px 6px;
      background: var(--app-primary-soft);
      color: var(--app-ink);
      font-variant-numeric: tabular-nums;
      text-align: center;
    }
  `,
})
export class DaysLeftComponent {
  private readonly today = inject(Today).date;

  readonly assignment = input.required<AssignmentCard>();

  protected readonly days = computed(() => calculateDates(this.assignment(), this.today()));
  protected readonly label = computed(() => dayLabel(this.assignment(), this.days() ?? 0));
}
