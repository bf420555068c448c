import { Component, input } from '@angular/core';
import { ICON_PENDING, ICON_SUCCESS } from '@app/core/app-icons';

/** Whether something is done, said in one way everywhere. */
@Component({
  selector: 'app-done-mark',
  template: `
    @if (isDone()) {
      <img [src]="icons.done" alt="Complete" width="24" height="24" />
    } @else if (isDone() === false) {
      <img [src]="icons.open" alt="To do" width="24" height="24" />
    }
  `,
  styles: `
    :host {
      flex: none;
      width: 24px;
      height: 24px;
    }

    img {
      display: block;
    }
  `,
})
export class DoneMarkComponent {
  /** None while nobody knows it: then there is no mark. */
  readonly isDone = input.required<boolean | undefined>();

  protected readonly icons = { done: ICON_SUCCESS, open: ICON_PENDING };
}
