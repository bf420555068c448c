import { Component, input, output } from '@angular/core';
import { DoneMarkComponent } from '@app/ui/done-mark/done-mark.component';

/** One of the steps to a quick application, marked when it is done. */
@Component({
  selector: 'app-quick-step',
  imports: [DoneMarkComponent],
  template: `
    <section class="app-card">
      <header class="app-marked">
        <h2>
          @if (isLink()) {
            <button type="button" (click)="opened.emit()">{{ name() }}</button>
          } @else {
            {{ name() }}
          }
        </h2>
        <app-done-mark [isDone]="isDone()" />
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

    button {
      min-height: var(--app-touch);
      margin-block: calc(var(--app-space-2) * -1);
      border: 0;
      padding: var(--app-space-2) 0;
      background: none;
      color: inherit;
      font: inherit;
      text-align: start;
    }
  `,
})
export class QuickStepComponent {
  readonly name = input.required<string>();
  readonly isDone = input.required<boolean | undefined>();
  /** The heading leads there, too. */
  readonly isLink = input(false);
  readonly opened = output();
}
