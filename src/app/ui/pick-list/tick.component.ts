import { Component, input } from '@angular/core';

/** The box of a row that is itself what gets tapped. */
@Component({
  selector: 'app-tick',
  template: `<img
    [src]="on() ? '/assets/icon/checkbox-checked.svg' : '/assets/icon/checkbox-unchecked.svg'"
    alt=""
    width="25"
    height="25"
  />`,
  styles: `
    :host {
      display: flex;
      flex: none;
    }
  `,
})
export class TickComponent {
  readonly on = input.required<boolean>();
}
