import { Component, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NetworkStatus } from '@app/core/device/network-status';
import { MaintenanceAlertComponent } from '@app/core/feedback/maintenance-alert/maintenance-alert.component';
import { GlobalService } from '@app/core/global.service';
import { firstDrawn } from '@app/core/idle';
import { environment } from '@app/core/settings/environment';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonApp } from '@ionic/angular/ion-app';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSplitPane } from '@ionic/angular/ion-split-pane';
import { SideMenuComponent } from './menu/side-menu.component';
import { SplashFrames } from './splash-frames';
import { StartUp } from './start-up';
import { StoreLinkComponent } from './store-link/store-link.component';

/** The root of the app: the splash, then the shell with its menu and its one outlet. */
@Component({
  selector: 'app-root',
  imports: [
    CustomButtonsComponent,
    IonApp,
    IonMenu,
    IonRouterOutlet,
    IonSplitPane,
    LoadFailedComponent,
    MaintenanceAlertComponent,
    SideMenuComponent,
    StoreLinkComponent,
  ],
  templateUrl: './app.component.html',
  styleUrl: './app.component.scss',
})
export class AppComponent {
  protected readonly agencyName = environment.agencyConfig.agencyName;
  protected readonly global = inject(GlobalService);
  protected readonly splash = inject(SplashFrames);
  protected readonly startUp = inject(StartUp);
  protected readonly isMobileWeb = inject(PlatformInfo).isMobileWeb();
  protected readonly canSwipeMenu = toSignal(this.global.SideMenuSubject, { initialValue: true });

  protected readonly menu = viewChild<SideMenuComponent>('menu');
  protected readonly isConnected = inject(NetworkStatus).connected;
  /** Somebody opens it before its time has come. */
  protected readonly isMenuWanted = signal(false);

  /** The shell's frame is drawn while the agency's answers are on their way. */
  protected readonly isFrameDue = firstDrawn();
  /** Until the first page is drawn there is nothing else to see. */
  protected readonly hasPage = signal(false);

  constructor() {
    this.startUp.start();
  }

  /** Tab would leave the menu for the page below, from where Ionic leads back to the last entry for ever. */
  protected openMenu(page: HTMLElement): void {
    page.inert = true;
    this.isMenuWanted.set(true);
    this.menu()?.menuOpen();
  }

  protected closeMenu(page: HTMLElement): void {
    page.inert = false;
    this.menu()?.menuClosed();
  }
}
