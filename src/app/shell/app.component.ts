import { Component, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { GlobalService } from '@app/core/global.service';
import { MaintenanceAlertComponent } from '@app/core/maintenance-alert/maintenance-alert.component';
import { SplashFrames } from './splash-frames';
import { StartUp } from './start-up';

/** The root of the app: the splash, then the shell with its one outlet. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, MaintenanceAlertComponent],
  templateUrl: './app.component.html',
  styleUrl: './app.component.scss',
})
export class AppComponent {
  protected readonly global = inject(GlobalService);
  protected readonly splash = inject(SplashFrames);
  protected readonly startUp = inject(StartUp);

  constructor() {
    this.startUp.start();
  }
}
