import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { SectionBackComponent } from '../../section-back.component';

/** Stands in the place of a section that is still to be built. */
@Component({
  selector: 'app-plain-section',
  imports: [IonContent, SectionBackComponent],
  template: `
    <ion-content>
      <div class="app-empty">
        <h2>{{ name() }}</h2>
        <p>This part of your profile is on its way.</p>
      </div>
    </ion-content>
    <app-section-back />
  `,
})
export class PlainSectionPage {
  readonly name = input.required<string>();
}
