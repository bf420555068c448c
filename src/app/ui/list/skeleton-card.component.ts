import { Component } from '@angular/core';

/** Holds the place of a card that is on its way. */
@Component({
  selector: 'app-skeleton-card',
  host: { class: 'app-card', 'aria-hidden': 'true' },
  template: `
    <span class="app-skeleton" style="width: 80%"></span>
    <span class="app-skeleton" style="width: 40%"></span>
    <span class="app-skeleton" style="width: 55%"></span>
    <span class="app-skeleton end" style="width: 35%"></span>
    <span class="app-skeleton" style="width: 50%"></span>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--app-space-3);
    }
    span {
      height: 1.25rem;
    }
    .end {
      justify-self: end;
    }
  `,
})
export class SkeletonCardComponent {}
