import { Component, ElementRef, inject, input, linkedSignal } from '@angular/core';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import type { ModalController } from '@ionic/angular/modal-controller';
import { ICON_X } from '@app/core/app-icons';
import { getDate } from '@app/core/calculations';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';
import { IconComponent } from '../icon/icon.component';
import type { Day } from '../month-grid/month-days';
import { dayOf } from '../month-grid/month-days';

export interface MonthYearOptions {
  readonly value: Day;
  readonly minDate: Day;
  readonly maxDate: Day;
  readonly checkForPastDate: boolean;
  /** Runs once the wheels can be seen. */
  readonly shown: () => void;
}

/** Wheels of month and year, to reach a distant month of the popover calendar. */
@Component({
  selector: 'app-monthyearpicker',
  imports: [CustomButtonsComponent, IconComponent, IonDatetime],
  templateUrl: './month-year-picker.component.html',
  styleUrl: './month-year-picker.component.scss',
})
export class MonthYearPickerComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  readonly value = input<Day>('');
  readonly minDate = input<Day>();
  readonly maxDate = input<Day>();
  readonly checkForPastDate = input(true);

  protected readonly closeIcon = ICON_X;
  protected readonly chosen = linkedSignal<string>(() => this.value() || dayOf(new Date()));

  /** The chosen month as one of its days; nothing when it is closed without one. */
  static async open(
    modals: ModalController,
    { shown, ...componentProps }: MonthYearOptions,
  ): Promise<Date | undefined> {
    const modal = await modals.create({
      component: MonthYearPickerComponent,
      componentProps,
      cssClass: 'custom-time-picker bg-transperent-modal app-sheet',
      backdropDismiss: true,
      htmlAttributes: { 'aria-label': 'Choose month and year' },
    });
    await modal.present();
    shown();
    return (await modal.onDidDismiss<Date | null>()).data ?? undefined;
  }

  protected turn(value: string | string[] | null | undefined): void {
    if (typeof value === 'string') this.chosen.set(value);
  }

  protected done(): Promise<void> {
    const today = dayOf(new Date());
    const day = this.chosen().slice(0, 10);
    const allowed = this.checkForPastDate() && day < today ? today : day;
    return this.close(getDate(allowed));
  }

  protected cancel(): Promise<void> {
    return this.close(null);
  }

  private async close(date: Date | null): Promise<void> {
    await this.host.nativeElement.closest('ion-modal')?.dismiss(date);
  }
}
