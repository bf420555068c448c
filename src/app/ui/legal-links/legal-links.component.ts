import { Component, inject } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { environment } from '@app/core/settings/environment';

/** The foot of every screen on which somebody enters: what the agency promises and asks. */
@Component({
  selector: 'app-legal-links',
  template: `
    @if (agency.privacyPolicyURL) {
      <button class="app-link" type="button" (click)="openPrivacyPolicy()">Privacy Policy</button>
    }
    @if (agency.privacyPolicyURL && agency.termsAndConditionsURL) {
      <span aria-hidden="true">|</span>
    }
    @if (agency.termsAndConditionsURL) {
      <button class="app-link" type="button" (click)="openTerms()">Terms of use</button>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--app-space-2);
      align-items: center;
      justify-content: center;
      color: var(--app-edge);
      /* However large the text is, both stand in one line. */
      font-size: min(1em, 5vw);
    }
  `,
})
export class LegalLinksComponent {
  private readonly overlays = inject(OverlayService);

  protected readonly agency = environment.agencyConfig;

  protected openPrivacyPolicy(): void {
    void this.overlays.openPrivacyPolicyLink();
  }

  protected openTerms(): void {
    void this.overlays.openTermsLink();
  }
}
