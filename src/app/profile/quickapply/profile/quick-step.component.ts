import { Component, computed, input, output } from '@angular/core';
import { ICON_CHECK_GREY, ICON_CHECK_ORANGE } from '@app/core/app-icons';

/** One of the steps to a quick application, marked when it is done. */
@Component({
  selector: 'app-quick-step',
  template: `
    <section class="app-card">
      <header>
        <h2>
          @if (isLink()) {
            <button type="button" (click)="opened.emit()">{{ name() }}</button>
          } @else {
            {{ name() }}
          }
        </h2>
        <img [src]="mark()" [alt]="isDone() ? 'Complete' : 'To do'" width="26" height="26" />
      </header>
      <ng-content />
    </section>
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--app-space-3);
    }

    header {
      display: flex;
      gap: var(--app-space-3);
      align-items: center;
      justify-content: space-between;
    }

    button {
      min-height: var(--app-touch);
      margin-block: calc(var(--app-space-2) * -1);
      border: 0;
      padding: 0;
      background: none;
      color: inherit;
      font: inherit;
      text-align: start;
    }
  `,
})
export class QuickStepComponent {
  readonly name = input.required<string>();
  readonly isDone = input.required<boolean>();
  /** The heading leads there, too. */
  readonly isLink = input(false);
  readonly opened = output();

  protected readonly mark = computed(() => (this.isDone() ? ICON_CHECK_ORANGE : ICON_CHECK_GREY));
}
