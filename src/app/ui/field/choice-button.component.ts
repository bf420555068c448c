import { Component, computed, input } from '@angular/core';
import { IconComponent } from '../icon/icon.component';
import type { FormFieldWidget } from './form-field-widget';

/** The box of a field whose answer is chosen on a sheet or in a popover. */
@Component({
  selector: 'button[appChoiceOf]',
  imports: [IconComponent],
  template: `
    <span [class.placeholder]="!text()">{{ text() || hint() }}</span>
    @if (!appChoiceOf().readonly()) {
      <app-icon [src]="icon()" />
    }
  `,
  styleUrl: './choice-button.component.scss',
  host: {
    type: 'button',
    role: 'combobox',
    class: 'app-box',
    'aria-haspopup': 'dialog',
    '[id]': 'appChoiceOf().id',
    '[disabled]': 'appChoiceOf().disabled() || appChoiceOf().waitsFor() !== undefined',
    '[class.read-only]': 'appChoiceOf().readonly()',
    '[attr.aria-label]': 'appChoiceOf().label()',
    '[attr.aria-expanded]': 'isOpen()',
    '[attr.aria-required]': 'appChoiceOf().required()',
    '[attr.aria-readonly]': 'appChoiceOf().readonly()',
    '[attr.aria-invalid]': 'appChoiceOf().isWrong()',
    '[attr.aria-describedby]': 'appChoiceOf().error() ? appChoiceOf().errorId : null',
  },
})
export class ChoiceButtonComponent {
  readonly appChoiceOf = input.required<FormFieldWidget>();
  readonly text = input.required<string>();
  readonly placeholder = input<string>();
  readonly icon = input.required<string>();
  readonly isOpen = input.required<boolean>();

  protected readonly hint = computed(() => {
    const { disabled, disabledReason, readonly, waitsFor } = this.appChoiceOf();
    const isClosed = disabled() || readonly();
    return disabledReason() ?? waitsFor()?.hint ?? this.placeholder() ?? (isClosed ? '' : 'Choose');
  });
}
