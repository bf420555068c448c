import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { HeaderComponent } from '@app/ui/header/header.component';

/** Stands at the address of an area that is still to be built: its name, and the way back. */
@Component({
  selector: 'app-plain-page',
  imports: [HeaderComponent, IonContent],
  template: `
    <app-header [headerTitle]="name()" [isBackButton]="true" />
    <ion-content>
      <div class="app-empty">
        <h2>{{ name() }}</h2>
        <p>This part of the app is on its way.</p>
      </div>
    </ion-content>
  `,
})
export class PlainPage {
  readonly name = input.required<string>();
}
