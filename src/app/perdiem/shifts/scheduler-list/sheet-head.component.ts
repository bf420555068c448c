import { Component, computed, input, output } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { IconComponent } from '@app/ui/icon/icon.component';

/** The day that a sheet is about, and the way out of it. */
@Component({
  selector: 'app-sheet-head',
  imports: [IconComponent],
  template: `
    <h2>
      {{ weekday() }}
      <small>{{ date() }}</small>
    </h2>
    <button type="button" class="app-icon-button at-end" aria-label="Close" (click)="closed.emit()">
      <app-icon src="/assets/icon/cross-icon-blue.png" />
    </button>
  `,
  styles: `
    // What the day holds scrolls below it: the way out stays in sight.
    :host {
      position: sticky;
      z-index: 1;
      top: 0;
      display: flex;
      gap: var(--app-space-3);
      align-items: center;
      justify-content: space-between;
      margin-bottom: calc(-1 * var(--app-space-2));
      padding: var(--app-space-4) var(--app-space-4) var(--app-space-2);
      background: var(--app-ground);
    }

    small {
      display: block;
      color: var(--app-muted);
      font-size: var(--app-text-medium);
      font-weight: 400;
    }
  `,
})
export class SheetHeadComponent {
  /** "YYYY-MM-DD" */
  readonly day = input.required<string>();
  readonly closed = output();

  protected readonly weekday = computed(() => formatDate(this.day(), 'EEEE'));
  protected readonly date = computed(() => formatDate(this.day(), 'MMMM d, y'));
}
