import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { openSheet } from '@app/ui/sheet';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import type { ModalController } from '@ionic/angular/modal-controller';
import { type TimeStep, toTwelveHours } from '../time-steps';

export interface TimePickerOptions {
  /** The day whose times are set. */
  readonly day: string;
  readonly first: TimeStep;
  /** Takes a time over, or null to delete it, and tells which one comes next. */
  readonly set: (step: TimeStep, time: string | null) => TimeStep | undefined;
  /** There was no lunch to enter. */
  readonly skipLunch?: () => void;
  /** Shows the chosen time on a clock of 12 hours as well. */
  readonly showsTwelveHours: boolean;
}

const upTo = (count: number) =>
  Array.from({ length: count }, (_, value) => String(value).padStart(2, '0'));

/** What a wheel says of itself: one of the texts above. */
type Turned = string | number | undefined;

/** A wheel for the times of a shift, one after the other. */
@Component({
  selector: 'app-timepickermodal',
  imports: [
    CustomButtonsComponent,
    IconComponent,
    IonPicker,
    IonPickerColumn,
    IonPickerColumnOption,
  ],
  templateUrl: './time-picker-modal.component.html',
  styleUrl: './time-picker-modal.component.scss',
})
export class TimePickerModalComponent {
  private readonly element = inject(IonModalToken);

  readonly options = input.required<TimePickerOptions>();

  protected readonly hours = upTo(24);
  protected readonly minutes = upTo(60);
  protected readonly step = linkedSignal(() => this.options().first);
  protected readonly time = linkedSignal(() => this.step().start);
  private readonly isTurned = linkedSignal({ source: this.step, computation: () => false });
  protected readonly canSet = computed(() => this.isTurned() || !this.step().hasToTurn);
  protected readonly hour = computed(() => this.time().slice(0, 2));
  protected readonly minute = computed(() => this.time().slice(3));
  protected readonly twelveHours = computed(() => toTwelveHours(this.time()));
  protected readonly canSkip = computed(
    () => this.step().field === 'lunchOut' && !this.step().value && !!this.options().skipLunch,
  );
  /** A tap meant for the last time must not set the next one. */
  private readonly shownSince = signal(0);

  static async open(modals: ModalController, options: TimePickerOptions): Promise<void> {
    const sheet = await openSheet(modals, TimePickerModalComponent, {
      name: 'Time',
      inputs: { options },
      cssClass: 'app-sheet',
    });
    await sheet.onWillDismiss();
  }

  protected turn(part: { readonly hour?: Turned; readonly minute?: Turned }): void {
    const { hour = this.hour(), minute = this.minute() } = part;
    this.time.set(`${hour}:${minute}`);
    this.isTurned.set(true);
  }

  protected async done(): Promise<void> {
    if (performance.now() - this.shownSince() < 400) return;
    const next = this.options().set(this.step(), this.time());
    if (!next) return this.cancel();
    this.shownSince.set(performance.now());
    this.step.set(next);
  }

  protected async deleteTime(): Promise<void> {
    this.options().set(this.step(), null);
    await this.cancel();
  }

  protected async skipLunch(): Promise<void> {
    this.options().skipLunch?.();
    await this.cancel();
  }

  protected async cancel(): Promise<void> {
    await this.element.dismiss();
  }
}
