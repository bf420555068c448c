import { Component, inject, input, linkedSignal } from '@angular/core';
import { ICON_CLOSE_X } from '@app/core/app-icons';
import { getDate } from '@app/core/calculations';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ModalController } from '@ionic/angular/modal-controller';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';
import { IconComponent } from '../icon/icon.component';
import { type Day, clampDay, dayOf } from '../month-grid/month-days';
import { askOnSheet } from '../sheet';

export interface MonthYearOptions {
  readonly value: Day;
  readonly minDate: Day;
  readonly maxDate: Day;
}

/** Wheels of month and year, to reach a distant month of the popover calendar. */
@Component({
  selector: 'app-monthyearpicker',
  imports: [CustomButtonsComponent, IconComponent, IonDatetime],
  templateUrl: './month-year-picker.component.html',
  styleUrl: './month-year-picker.component.scss',
})
export class MonthYearPickerComponent {
  private readonly element = inject(IonModalToken);

  readonly value = input<Day>('');
  readonly minDate = input<Day>();
  readonly maxDate = input<Day>();

  protected readonly closeIcon = ICON_CLOSE_X;
  protected readonly chosen = linkedSignal<string>(() => this.value() || dayOf(new Date()));

  /** The chosen month as one of its days; nothing when it is closed without one. */
  static open(modals: ModalController, inputs: MonthYearOptions): Promise<Date | undefined> {
    return askOnSheet<Date>(modals, MonthYearPickerComponent, {
      name: 'Choose month and year',
      inputs,
      cssClass: 'custom-time-picker bg-transperent-modal app-sheet',
    });
  }

  protected turn(value: string | string[] | null | undefined): void {
    if (typeof value === 'string') this.chosen.set(value);
  }

  protected async done(): Promise<void> {
    const day = clampDay(this.chosen().slice(0, 10), this.minDate(), this.maxDate());
    await this.element.dismiss(getDate(day));
  }

  protected async cancel(): Promise<void> {
    await this.element.dismiss();
  }
}
