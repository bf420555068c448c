import { Component, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { ICON_ANGLE_LEFT } from '@app/core/app-icons';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { GlobalService } from '@app/core/global.service';
import { backMeans } from '@app/core/navigation/ways-back';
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
          <app-custom-buttons buttonType="app-btn-primary-outline" (click)="back()">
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
  private readonly overlays = inject(OverlayService);
  private readonly router = inject(Router);
  protected readonly global = inject(GlobalService);

  /** An address, where the way back isn't that by which the person came. */
  readonly backTo = input<string>();
  readonly leaving = output();

  protected readonly arrow = ICON_ANGLE_LEFT;

  constructor() {
    backMeans(
      () => this.back(),
      () => !this.global.showBackButton,
    );
  }

  protected back(): void {
    this.leaving.emit();
    const address = this.backTo();
    if (address) void this.router.navigateByUrl(address);
    else this.overlays.navigateBack();
  }
}
