import { Component, inject } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';

/** The foot of every screen on which somebody enters: what the agency promises and asks. */
@Component({
  selector: 'app-legal-links',
  template: `
    <button class="app-link" type="button" (click)="openPrivacyPolicy()">Privacy Policy</button>
    <span aria-hidden="true">|</span>
    <button class="app-link" type="button" (click)="openTerms()">Terms of use</button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      color: var(--app-edge);
    }
  `,
})
export class LegalLinksComponent {
  private readonly overlays = inject(OverlayService);

  protected openPrivacyPolicy(): void {
    void this.overlays.openPrivacyPolicyLink();
  }

  protected openTerms(): void {
    void this.overlays.openTermsLink();
  }
}
