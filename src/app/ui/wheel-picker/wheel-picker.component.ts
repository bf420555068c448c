import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import type { ModalController } from '@ionic/angular/modal-controller';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';
import { askOnSheet } from '../sheet';
import { SteadyWheelDirective } from './steady-wheel.directive';

export interface WheelOptions {
  readonly name: string;
  readonly values: readonly number[];
  readonly value: number;
}

/** A wheel to turn to one of a few numbers. */
@Component({
  selector: 'app-wheel-picker',
  imports: [
    CustomButtonsComponent,
    IonPicker,
    IonPickerColumn,
    IonPickerColumnOption,
    SteadyWheelDirective,
  ],
  template: `
    <h2>{{ name() }}</h2>
    <ion-picker>
      <ion-picker-column
        [attr.aria-label]="name()"
        [value]="chosen()"
        (ionChange)="turn($event.detail.value)"
      >
        @for (each of values(); track each) {
          <ion-picker-column-option [value]="each">{{ each }}</ion-picker-column-option>
        }
      </ion-picker-column>
    </ion-picker>
    <div class="buttons">
      <app-custom-buttons
        buttonText="Cancel"
        buttonType="app-btn-popup-primary-outline"
        (buttonClick)="close()"
      />
      <app-custom-buttons
        buttonText="Set"
        buttonType="app-btn-popup-primary-dark"
        (buttonClick)="close(chosen())"
      />
    </div>
  `,
  styles: `
    ion-picker {
      --fade-background-rgb: 255, 255, 255;
      --highlight-background: var(--app-primary-soft);
    }
  `,
  host: { class: 'app-notice' },
})
export class WheelPickerComponent {
  private readonly element = inject(IonModalToken);

  readonly name = input.required<string>();
  readonly values = input.required<readonly number[]>();
  readonly value = input.required<number>();

  protected readonly chosen = linkedSignal(() => this.value());

  /** None when it is closed without "Set". */
  static open(modals: ModalController, options: WheelOptions): Promise<number | undefined> {
    return askOnSheet<number>(modals, WheelPickerComponent, {
      name: options.name,
      inputs: options,
      cssClass: 'app-sheet',
    });
  }

  protected turn(value: string | number | undefined): void {
    if (value !== undefined) this.chosen.set(Number(value));
  }

  protected async close(value?: number): Promise<void> {
    await this.element.dismiss(value);
  }
}
