import { Component, computed, input, model, signal } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { formatDate, getDate } from '@app/core/calculations';
import { preload } from '@app/core/idle';
import { ChoiceButtonComponent } from '../field/choice-button.component';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';

const loadCalendar = () => import('../pop-calendar/pop-calendar.component');

/**
 * A day, chosen in the popover calendar. Any date text of a record is shown; what is chosen is written in
 * `format`. `<app-date-field label="Expiration Date" [fromDate]="today" [formField]="form.expirationDate" />`
 */
@Component({
  selector: 'app-date-field',
  imports: [ChoiceButtonComponent, FieldLabelComponent],
  templateUrl: './date-field.component.html',
})
export class DateFieldComponent
  extends FormFieldWidget
  implements FormValueControl<string | null | undefined>
{
  readonly value = model<string | null | undefined>(null);
  readonly format = input<'YYYY-MM-DD' | 'MM/DD/YYYY'>('YYYY-MM-DD');
  /** How a day reads: "Jun 5, 2026" is "MMM d, y". */
  readonly display = input('MM/DD/YYYY');
  /** First and last day that can be chosen; without them 50 years back and ahead. */
  readonly fromDate = input<Date>();
  readonly toDate = input<Date>();
  readonly placeholder = input('MM/DD/YYYY');

  /**
   * A time behind the day is none of its own: read as a moment, it would show the day before. A signature holds its day
   * as "Fri Dec 25 2026".
   */
  protected readonly text = computed(
    () => formatDate(getDate(this.value()) ?? this.value(), this.display()) ?? '',
  );
  protected readonly isOpen = signal(false);

  constructor() {
    super();
    preload(loadCalendar);
  }

  protected async choose(): Promise<void> {
    if (this.readonly() || this.isOpen()) return;
    // Safari gives a tapped button no focus, but the calendar returns it to whoever has it.
    this.focus();
    this.isOpen.set(true);
    try {
      const { PopCalenderComponent } = await loadCalendar();
      const pick = await PopCalenderComponent.open({
        title: this.label(),
        objConfig: { fromDate: this.fromDate(), toDate: this.toDate(), inputDate: this.value() },
      });
      if (pick) this.value.set(formatDate(pick.date, this.format()));
      this.touch.emit();
    } finally {
      this.isOpen.set(false);
    }
  }
}
