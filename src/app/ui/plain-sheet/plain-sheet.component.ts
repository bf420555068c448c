import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { ModalController } from '@ionic/angular/modal-controller';
import { HeaderComponent } from '../header/header.component';

/** Stands in the place of a sheet that is still to be built: its name, and the way back. */
@Component({
  selector: 'app-plain-sheet',
  imports: [HeaderComponent, IonContent],
  template: `
    <app-header [headerTitle]="name()" [isBackButton]="true" (backclick)="close()()" />
    <ion-content>
      <div class="app-empty">
        <h2>{{ name() }}</h2>
        <p>This part of the app is on its way.</p>
      </div>
    </ion-content>
  `,
})
export class PlainSheetComponent {
  readonly name = input.required<string>();
  readonly close = input.required<() => void>();

  static async open(modals: ModalController, name: string): Promise<HTMLIonModalElement> {
    const modal: HTMLIonModalElement = await modals.create({
      component: PlainSheetComponent,
      htmlAttributes: { 'aria-label': name },
      componentProps: { name, close: () => void modal.dismiss() },
    });
    await modal.present();
    return modal;
  }
}
