import { Component, computed, input } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';

/** Above a grey "Save": how much it still waits for. A tap leads to the first of it. */
@Component({
  selector: 'app-missing-answers',
  host: { class: 'app-missing', role: 'status' },
  template: `
    @if (count() > 0) {
      <button type="button" class="app-link" (click)="showFirst()">
        {{ count() === 1 ? 'One answer is' : count() + ' answers are' }} still missing
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    :host:empty {
      display: none;
    }
  `,
})
export class MissingAnswersComponent {
  readonly form = input.required<FieldTree<unknown>>();

  private readonly faults = computed(() => this.form()().errorSummary());
  protected readonly count = computed(
    () => new Set(this.faults().map(({ fieldTree }) => fieldTree)).size,
  );

  protected showFirst(): void {
    this.faults()[0]?.fieldTree().focusBoundControl();
  }
}
