import { Component, input } from '@angular/core';

/** The box of a row that is itself what gets tapped: square where many can be ticked, round for one. */
@Component({
  selector: 'app-tick',
  template: `
    @if (round()) {
      <span class="ring" [class.on]="on()"></span>
    } @else {
      <img
        [src]="on() ? '/assets/icon/checkbox-checked.svg' : '/assets/icon/checkbox-unchecked.svg'"
        alt=""
        width="25"
        height="25"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
    }

    .ring {
      box-sizing: border-box;
      width: 21px;
      height: 21px;
      margin: 2px;
      border: 1.5px solid var(--app-edge);
      border-radius: 50%;
      background: var(--app-surface);
    }

    .on {
      border: 6.5px solid var(--app-primary);
    }
  `,
})
export class TickComponent {
  readonly on = input.required<boolean>();
  readonly round = input(false);
}
