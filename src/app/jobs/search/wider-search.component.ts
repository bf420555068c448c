import { Component, computed, input, output } from '@angular/core';
import type { CriterionChip } from './criteria-rules';

/** Stands in the place of a list without jobs: each criterion can be dropped here to find more. */
@Component({
  selector: 'app-wider-search',
  host: { class: 'app-empty' },
  template: `
    @if (isOfNotification()) {
      <p role="status">No matching jobs found!</p>
    } @else {
      <p role="status">No jobs matching your exact criteria. Try expanding your search.</p>
      @if (removable().length > 0) {
        <div class="without">
          @for (chip of removable(); track chip.key) {
            <button type="button" class="app-link" (click)="removed.emit(chip)">
              Search without {{ chip.label }}
            </button>
          }
        </div>
      }
    }
  `,
  styles: `
    .without {
      display: grid;
    }
  `,
})
export class WiderSearchComponent {
  readonly chips = input.required<readonly CriterionChip[]>();
  readonly isOfNotification = input(false);
  readonly removed = output<CriterionChip>();

  protected readonly removable = computed(() => this.chips().filter((chip) => chip.canClear));
}
