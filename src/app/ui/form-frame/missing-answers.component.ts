import { Component, computed, input } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';

/** Above a grey button: what the form still waits for. A tap leads to the first of it. */
@Component({
  selector: 'app-missing-answers',
  host: { class: 'app-missing', role: 'status' },
  template: `
    @if (text(); as reason) {
      <button type="button" class="app-link" (click)="showFirst()">{{ reason }}</button>
    }
  `,
  styles: `
    /* The line of its text is as high as a thumb needs. */
    :host {
      display: block;
      padding-block: 0;
    }

    :host:empty {
      display: none;
    }

    /* A sheet would drop with the first letter of its last answer. */
    :host(.stays) {
      display: block;
      min-height: var(--app-touch);
    }

    /* Two lines keep the distance that one has. */
    .app-link {
      padding-block: var(--app-space-2);
    }
  `,
})
export class MissingAnswersComponent {
  readonly form = input.required<FieldTree<unknown>>();

  private readonly faults = computed(() => this.form()().errorSummary());
  private readonly missing = computed(() => {
    const empty = this.faults().filter(({ kind }) => kind === 'required');
    return [...new Set(empty.map(({ fieldTree }) => fieldTree))];
  });
  /** Once nothing is missing, what is wrong with an answer is told: here, until its own field says so. */
  protected readonly text = computed(() => {
    const count = this.missing().length;
    if (count > 0) return count === 1 ? 'One answer missing' : `${count} answers missing`;
    const [fault] = this.faults();
    if (!fault || fault.message === '') return undefined;
    const field = fault.fieldTree();
    const isToldThere = field.touched() && field.formFieldBindings().length > 0;
    return (isToldThere ? undefined : fault.message) ?? 'Please check what you entered.';
  });

  protected showFirst(): void {
    const field = this.missing()[0] ?? this.faults()[0]?.fieldTree;
    field?.().focusBoundControl();
  }
}
