import { Component, inject, input } from '@angular/core';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** How to reach the agency. */
@Component({
  selector: 'app-contact-us',
  imports: [HeaderComponent, IonContent],
  template: `
    <app-header headerTitle="Contact Us" [isBackButton]="backBtn()" (backclick)="close()" />
    <ion-content class="ion-padding">
      <p>Your recruiter's phone number and e-mail will stand here.</p>
    </ion-content>
  `,
})
export class ContactUsPage {
  private readonly element = inject(IonModalToken);

  /** Opened as a sheet: an arrow that closes it stands in the menu's place. */
  readonly backBtn = input(false);
  readonly isFrom = input('');

  protected async close(): Promise<void> {
    await this.element.dismiss();
  }
}
