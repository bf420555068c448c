/*
 * Puts the name it is given into the header and a heading, and hands a click on Back to the
 * overlay service.
 */
import { Component, inject, input } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';

/** Stands at the address of an area that is still to be built: its name, and the way back. */
@Component({
  selector: 'app-plain-page',
  imports: [CustomButtonsComponent, HeaderComponent, IonContent],
  template: `
    <app-header [headerTitle]="name()" />
    <ion-content>
      <div class="app-empty">
        <h2>{{ name() }}</h2>
        <p>This part of the app is on its way.</p>
        <app-custom-buttons
          buttonType="app-btn-primary-outline"
          buttonText="Back"
          (buttonClick)="overlays.navigateBack()"
        />
      </div>
    </ion-content>
  `,
})
export class PlainPage {
  /**
   * Protected rather than private, since the template calls it.
   */
  protected readonly overlays = inject(OverlayService);

  /**
   * The router fills this from the route's data, by this key, only with component input binding
   * switched on.
   */
  readonly name = input.required<string>();
}
