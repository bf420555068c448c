import { inject, Injector, Service } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { closeMenu } from '@app/core/feedback/covers';
import { Loaders } from '@app/core/feedback/loaders';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { stopWaiting } from '@app/core/requests/followed';
import { SessionStore } from '@app/core/session/session-store';
import { ConfigurationService } from '@app/core/settings/configuration.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { NavController } from '@ionic/angular/nav-controller';

/** What can lie over a page beside its sheets. */
const COVERS = 'ion-alert, ion-action-sheet, ion-popover';

/** Lets nothing on the screen, and no document, stay behind when a person signs in or out. */
@Service()
export class PersonChange {
  private readonly configuration = inject(ConfigurationService);
  private readonly loaders = inject(Loaders);
  private readonly injector = inject(Injector);
  private readonly navigation = inject(NavController);
  private readonly overlays = inject(OverlayService);
  private readonly platform = inject(PlatformInfo);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);

  watch(): void {
    this.dropHiddenPages();
    this.session.ended.subscribe(() => {
      stopWaiting();
      void this.clearDocuments();
      // After a sign-out in another tab a call may still wait here, and would cover the first screen.
      this.loaders.dismissLoader();
      closeMenu();
      void this.overlays.closeAllOpenModals();
      for (const cover of document.querySelectorAll<HTMLIonAlertElement>(COVERS)) {
        void cover.dismiss();
      }
      void this.configuration.fetchMobilePermissions();
      // Without a network the browser may lack that page: its own then takes the place of the person's.
      this.router.navigateByUrl('/home').catch(() => location.replace('/home'));
    });
  }

  /** A browser keeps none, and needs no code for it. */
  private async clearDocuments(): Promise<void> {
    if (this.platform.isPlatformCheckForShareUrl()) return;
    const { DownloadedFiles } = await import('@app/core/device/downloaded-files');
    await this.injector.get(DownloadedFiles).clear();
  }

  /** Ionic keeps the pages that were left, with what was typed there: the sign-in page its password. */
  private dropHiddenPages(): void {
    const whoIsHere = () => this.session.getUserInfo().candidateId;
    let owner = whoIsHere();
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart && owner !== whoIsHere()) {
        this.navigation.setDirection('root', true);
      }
      if (event instanceof NavigationEnd) owner = whoIsHere();
    });
  }
}
