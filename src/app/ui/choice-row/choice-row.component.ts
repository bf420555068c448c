import { Component, input } from '@angular/core';
import { IconComponent } from '../icon/icon.component';

/** A row that opens a sheet: `<button appChoiceRow [value]="states()">States</button>`. */
@Component({
  selector: 'button[appChoiceRow]',
  imports: [IconComponent],
  template: `
    <span class="text">
      <span class="name"><ng-content /></span>
      @if (value()) {
        <span class="value">{{ value() }}</span>
      }
    </span>
    @if (hasIcon()) {
      <app-icon [src]="icon()" />
    }
  `,
  styleUrl: './choice-row.component.scss',
  host: { type: 'button' },
})
export class ChoiceRowComponent {
  readonly value = input<string>('');
  readonly icon = input('/assets/icon/right-arrow-dark.svg');
  /** Off where a button beside the row stands in its place. */
  readonly hasIcon = input(true);
}
