import { Component, inject } from '@angular/core';
import { ICON_ANGLE_LEFT } from '@app/core/app-icons';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { GlobalService } from '@app/core/global.service';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { IonFooter } from '@ionic/angular/ion-footer';

/** Leads back from a section while the frame around it shows the menu in the place of its arrow. */
@Component({
  selector: 'app-section-back',
  imports: [CustomButtonsComponent, IonFooter],
  template: `
    @if (!global.showBackButton) {
      <ion-footer>
        <div class="app-actions">
          <app-custom-buttons
            buttonType="app-btn-primary-outline"
            [clickDelay]="0"
            (buttonClick)="overlays.navigateBack()"
          >
            <!-- By this name the phone's own back button finds it. -->
            <img [src]="arrow" alt="Back" width="20" height="20" />
            <span aria-hidden="true">Back</span>
          </app-custom-buttons>
        </div>
      </ion-footer>
    }
  `,
  styles: `
    /* The footer belongs to the page around. */
    :host {
      display: contents;
    }
  `,
})
export class SectionBackComponent {
  protected readonly global = inject(GlobalService);
  protected readonly overlays = inject(OverlayService);

  protected readonly arrow = ICON_ANGLE_LEFT;
}
