import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ModalController } from '@ionic/angular/modal-controller';
import { HeaderComponent } from '../header/header.component';
import { openSheet } from '../sheet';

/** Stands in the place of a sheet that is still to be built: its name, and the way back. */
@Component({
  selector: 'app-plain-sheet',
  imports: [HeaderComponent, IonContent],
  template: `
    <app-header [headerTitle]="name()" [isBackButton]="true" (backclick)="close()" />
    <ion-content>
      <div class="app-empty">
        <h2>{{ name() }}</h2>
        <p>This part of the app is on its way.</p>
      </div>
    </ion-content>
  `,
})
export class PlainSheetComponent {
  private readonly element = inject(IonModalToken);

  readonly name = input.required<string>();

  static open(modals: ModalController, name: string): Promise<HTMLIonModalElement> {
    return openSheet(modals, PlainSheetComponent, { name, inputs: { name } });
  }

  protected async close(): Promise<void> {
    await this.element.dismiss();
  }
}
