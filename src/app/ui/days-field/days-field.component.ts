import { Component, input, model, signal } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { formatDate, getDate } from '@app/core/calculations';
import { preload } from '@app/core/idle';
import { ChoiceButtonComponent } from '../field/choice-button.component';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';
import { IconComponent } from '../icon/icon.component';

const loadCalendar = () => import('../pop-calendar/pop-calendar.component');

/**
 * Several days from today on, chosen one by one or as a range, written in their order and in `format`.
 * `<app-days-field label="Time Off" [formField]="form.timeOff" />`
 */
@Component({
  selector: 'app-days-field',
  imports: [ChoiceButtonComponent, FieldLabelComponent, IconComponent],
  templateUrl: './days-field.component.html',
  styleUrl: './days-field.component.scss',
})
export class DaysFieldComponent
  extends FormFieldWidget
  implements FormValueControl<readonly string[] | null | undefined>
{
  readonly value = model<readonly string[] | null | undefined>(null);
  readonly format = input<'MM/DD/YYYY' | 'YYYY-MM-DD'>('MM/DD/YYYY');
  readonly placeholder = input('Add Dates');

  protected readonly isOpen = signal(false);

  constructor() {
    super();
    preload(loadCalendar);
  }

  protected shown(day: string): string {
    return formatDate(getDate(day), 'MM/DD/YYYY') ?? day;
  }

  protected async choose(): Promise<void> {
    if (this.readonly() || this.isOpen()) return;
    this.focus();
    this.isOpen.set(true);
    try {
      const { PopCalenderComponent } = await loadCalendar();
      const days = await PopCalenderComponent.openForDays({
        title: this.label(),
        selectedDates: this.value(),
        showRangeCheckbox: true,
      });
      if (days) this.value.set(inOrder(days).map((day) => formatDate(day, this.format())));
      this.touch.emit();
    } finally {
      this.isOpen.set(false);
    }
  }

  protected remove(index: number): void {
    this.value.update((days) => days?.filter((_, at) => at !== index));
    this.focus({ preventScroll: true });
  }
}

function inOrder(days: readonly Date[]): Date[] {
  return [...days].sort((one, other) => one.getTime() - other.getTime());
}
