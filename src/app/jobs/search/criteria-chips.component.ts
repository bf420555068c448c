import { Component, input, output } from '@angular/core';
import { ICON_FILTER, ICON_REMOVE } from '@app/core/app-icons';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { CriterionChip } from './criteria-rules';

/** The criteria in force, in a row to swipe through; the way to all filters stands first. */
@Component({
  selector: 'app-criteria-chips',
  imports: [IconComponent],
  template: `
    <div class="row" role="group" aria-label="Search criteria">
      <button
        #filters
        type="button"
        class="filters"
        aria-label="All filters"
        (click)="allWanted.emit()"
      >
        <app-icon [src]="filterIcon" />
      </button>
      @for (chip of chips(); track chip.key) {
        <span class="chip" [class.fixed]="!chip.canClear">
          <button type="button" (click)="changeWanted.emit(chip)">{{ chip.text }}</button>
          @if (chip.canClear) {
            <button
              type="button"
              class="clear"
              [attr.aria-label]="'Remove ' + chip.label"
              (click)="removed.emit(chip); filters.focus({ preventScroll: true })"
            >
              <app-icon [src]="removeIcon" />
            </button>
          }
        </span>
      }
    </div>
  `,
  styleUrl: './criteria-chips.component.scss',
})
export class CriteriaChipsComponent {
  readonly chips = input.required<readonly CriterionChip[]>();
  readonly allWanted = output();
  readonly changeWanted = output<CriterionChip>();
  readonly removed = output<CriterionChip>();

  protected readonly filterIcon = ICON_FILTER;
  protected readonly removeIcon = ICON_REMOVE;
}
