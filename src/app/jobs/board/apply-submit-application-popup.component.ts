import { Component } from '@angular/core';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';

/** The jobs that are suggested after an application; their cards are still to be built. */
@Component({
  selector: 'app-apply-submit-application-popup',
  imports: [HeaderComponent, IonContent],
  template: `
    <app-header headerTitle="Suggested Jobs" />
    <ion-content>
      <div class="app-empty">
        <h2>Suggested Jobs</h2>
        <p>This part of the app is on its way.</p>
      </div>
    </ion-content>
  `,
})
export class ApplySubmitApplicationPopupComponent {}
