import { Component, computed, input, output } from '@angular/core';
import type { CriterionChip } from './criteria-rules';

/** Stands in the place of a list without jobs: each criterion can be dropped here to find more. */
@Component({
  selector: 'app-wider-search',
  template: `
    <p role="status">
      <ng-content />
    </p>
    @if (removable().length > 0) {
      <p id="wider-search">Search without</p>
      <div role="group" aria-labelledby="wider-search">
        @for (chip of removable(); track chip.key) {
          <button type="button" (click)="removed.emit(chip)">{{ chip.label }}</button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--app-space-3);
      padding: var(--app-space-5) var(--app-space-4);
      color: var(--app-muted);
      text-align: center;
      text-wrap: balance;
    }
    p:empty {
      display: none;
    }
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--app-space-2);
      justify-content: center;
    }
    button {
      min-height: var(--app-touch);
      border: 1px solid var(--app-line);
      border-radius: 99px;
      padding: 0 var(--app-space-4);
      background: var(--app-surface);
      color: var(--app-primary);
      font: inherit;
      font-size: 0.9375rem;
      font-weight: 600;
    }
  `,
})
export class WiderSearchComponent {
  readonly chips = input.required<readonly CriterionChip[]>();
  readonly removed = output<CriterionChip>();

  protected readonly removable = computed(() => this.chips().filter((chip) => chip.canClear));
}
