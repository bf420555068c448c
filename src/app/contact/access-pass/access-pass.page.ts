import { Component, inject, signal } from '@angular/core';
import { ContactApi } from '@app/core/api/contact-api';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { whenPlatformIsBack } from '@app/core/requests/platform-back';
import { SessionStore } from '@app/core/session/session-store';
import { environment, isPelmoranEdition } from '@app/core/settings/environment';
import { HeaderComponent } from '@app/ui/header/header.component';
import { QrCodeComponent } from '@app/ui/qr-code/qr-code.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { catchError, map, merge, of, timer } from 'rxjs';
import { buildSettings } from '../../../generated/build-settings';

/** Milliseconds after which the pass is shown without the agency's message. */
const PATIENCE = 3000;

/** What a candidate shows at the door of an agency's event. */
@Component({
  selector: 'app-access-pass',
  imports: [HeaderComponent, IonContent, IonSpinner, QrCodeComponent],
  templateUrl: './access-pass.page.html',
  styleUrl: './access-pass.page.scss',
})
export class AccessPassPage {
  private readonly api = inject(ContactApi);
  private readonly overlays = inject(OverlayService);
  private readonly session = inject(SessionStore);

  protected readonly accessPassMessage = signal('');
  protected readonly isAccessPassMessageLoaded = signal(false);
  protected readonly code = signal('');
  protected readonly eventPage = eventPage();

  constructor() {
    whenPlatformIsBack(() => this.loadMessage());
  }

  ionViewWillEnter(): void {
    const { candidateId } = this.session.getUserInfo();
    this.code.set(`https://${buildSettings.eventHost}/admin/${candidateId}`);
    this.isAccessPassMessageLoaded.set(false);
    this.loadMessage();
  }

  protected async goToEventdetails(): Promise<void> {
    await this.overlays.openPage(this.eventPage);
  }

  private loadMessage(): void {
    // The code needs no message: without one the pass is as good.
    const message = this.api.getAccessPassMessage().pipe(catchError(() => of(null)));
    const enough = timer(PATIENCE).pipe(map(() => null));
    merge(message, enough).subscribe((reply) => {
      if (reply) this.accessPassMessage.set(reply.accessPassMessage ?? '');
      this.isAccessPassMessageLoaded.set(true);
    });
  }
}

/** Each agency has a page of its own; some have none. */
function eventPage(): string | undefined {
  if (isPelmoranEdition) return `${buildSettings.siteUrl}/evendetails`;
  if (environment.organizationIdentifier === 'KTP') return `${buildSettings.siteUrl}/eventdetails`;
  return undefined;
}
