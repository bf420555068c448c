import { Component, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { FieldLabelComponent } from '@app/ui/field/field-label.component';
import { FormFieldWidget } from '@app/ui/field/form-field-widget';
import { hourlyAmount, type PayUnit, yearlyAmount } from './desired-pay';

export interface DesiredPay {
  readonly amount: string;
  readonly unit: PayUnit;
}

/** The pay that a candidate wishes for, by the hour or by the year. */
@Component({
  selector: 'app-desired-pay-field',
  imports: [FieldLabelComponent],
  template: `
    <label [for]="id" [appLabelOf]="this"></label>
    <div class="line">
      @if (units().length > 1) {
        <div class="units" role="group" aria-label="Paid by">
          @for (unit of units(); track unit) {
            <button
              type="button"
              [attr.aria-pressed]="unit === value().unit"
              (click)="onPayTypeChange(unit)"
            >
              {{ unit === 'HR' ? 'Hourly' : 'Salary' }}
            </button>
          }
        </div>
      }
      <input
        #field
        class="app-box"
        autocomplete="off"
        inputmode="decimal"
        maxlength="8"
        [id]="id"
        [placeholder]="'$0 /' + value().unit"
        [value]="value().amount"
        (input)="onInputChange(field)"
        (blur)="touch.emit()"
      />
    </div>
  `,
  styles: `
    .line {
      display: grid;
      // Beside each other, unless the text is large.
      grid-template-columns: repeat(auto-fit, minmax(min(8.5rem, 100%), 1fr));
      gap: var(--app-space-3);
    }

    .units {
      display: flex;
      border-radius: var(--app-radius-small);
      padding: 3px;
      background: var(--app-groove);
    }

    button {
      flex: 1;
      min-width: 0;
      margin: 0;
      border: 0;
      border-radius: 8px;
      padding: 0;
      background: none;
      color: var(--app-muted);
      font: inherit;
      font-weight: 600;

      &[aria-pressed='true'] {
        background: var(--app-surface);
        color: var(--app-primary);
        box-shadow: 0 1px 4px rgb(23 48 47 / 16%);
      }
    }
  `,
})
export class DesiredPayFieldComponent
  extends FormFieldWidget
  implements FormValueControl<DesiredPay>
{
  readonly units = input.required<readonly PayUnit[]>();
  readonly value = model<DesiredPay>({ amount: '', unit: 'HR' });

  /** An amount an hour says nothing about the year. */
  protected onPayTypeChange(unit: PayUnit): void {
    if (unit !== this.value().unit) this.value.set({ amount: '', unit });
  }

  protected onInputChange(field: HTMLInputElement): void {
    const { unit } = this.value();
    const amount = unit === 'HR' ? hourlyAmount(field.value) : yearlyAmount(field.value);
    field.value = amount;
    this.value.set({ amount, unit });
  }
}
