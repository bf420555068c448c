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
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      // They grow with the text beside them, as far as it has room.
      font-size: min(1rem, 22px);
    }

    img {
      width: 1.5625em;
      height: 1.5625em;
    }

    .ring {
      box-sizing: border-box;
      width: 1.3125em;
      height: 1.3125em;
      margin: 0.125em;
      border: 1.5px solid var(--app-edge);
      border-radius: 50%;
      background: var(--app-surface);
    }

    .on {
      border: 0.40625em solid var(--app-primary);
    }
  `,
})
export class TickComponent {
  readonly on = input.required<boolean>();
  readonly round = input(false);
}
