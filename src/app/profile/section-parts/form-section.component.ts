import { Component, input, ViewEncapsulation } from '@angular/core';

/** Fields that belong together, under a heading that says what they are for; without a field it is gone. */
@Component({
  selector: 'app-form-section',
  template: `
    <section class="app-card">
      <h2>{{ heading() }}</h2>
      @if (note(); as text) {
        <p>{{ text }}</p>
      }
      <div class="app-form"><ng-content /></div>
    </section>
  `,
  styles: `
    /* Nor does the component around it keep a gap of the form. */
    app-form-section,
    .app-form > :has(> app-form-section) {
      &:not(:has(.app-field:not([hidden]))) {
        display: none;
      }
    }

    app-form-section {
      display: block;

      > section > p {
        margin-top: var(--app-space-1);
        color: var(--app-muted);
        font-size: var(--app-text-medium);
      }

      > section > .app-form {
        padding: var(--app-space-4) 0 0;
      }

      /* A box to tick is lower than what a thumb needs. */
      custom-checkbox {
        margin-block: calc(-1 * var(--app-space-2));
      }
    }
  `,
  // It looks for the fields that are put into it.
  encapsulation: ViewEncapsulation.None,
})
export class FormSectionComponent {
  readonly heading = input.required<string>();
  readonly note = input<string>();
}
