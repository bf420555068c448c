import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { ApplicationsDoor } from '@app/applications/applications-door';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { GlobalService } from '@app/core/global.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { HeaderComponent } from '@app/ui/header/header.component';
import type { ViewDidLeave, ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

/** Holds the per-diem screens of visitors under one header. */
@Component({
  selector: 'app-per-diem',
  imports: [HeaderComponent, IonRouterOutlet],
  template: `
    <app-header
      [headerLogo]="isFromSubmitals()"
      [headerTitle]="isFromSubmitals() ? 'Schedule' : 'Per Diem'"
      [isBackButton]="isFromSubmitals() || preferenceId() !== undefined"
      [isHelpButton]="true"
      (backclick)="goBack()"
      (helpclick)="overlays.openPerdiemHelp()"
    />
    <div>
      @if (showRoutes()) {
        <ion-router-outlet [swipeGesture]="false" />
      }
    </div>
  `,
  styles: `
    div {
      position: relative;
      flex: 1;
    }
  `,
})
export class PerDiemPage implements ViewWillEnter, ViewWillLeave, ViewDidLeave {
  private readonly applications = inject(ApplicationsDoor);
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly storage = inject(LocalStorageService);
  protected readonly overlays = inject(OverlayService);

  /** The job alert whose matches were opened last. */
  protected readonly preferenceId = signal<number | undefined>(undefined);
  /** The applications sent the person here. */
  protected readonly isFromSubmitals = signal(false);
  /** Every visit begins with a new child page: it must not show the shifts of the last one. */
  protected readonly showRoutes = signal(false);

  ionViewWillEnter(): void {
    this.preferenceId.set(Number(this.storage.getItem('preferenceId')) || undefined);
    this.isFromSubmitals.set(!!this.storage.getItem('isFromSubmital'));
    this.storage.removeItem('isFromSubmital');
    this.showRoutes.set(true);
  }

  ionViewWillLeave(): void {
    this.storage.setItem('availibilityActiveView', 'calendar');
    // The screen that is being opened goes on with it.
    if (!this.global.backEvent.value) this.global.shiftDetailsData = undefined;
  }

  ionViewDidLeave(): void {
    this.showRoutes.set(false);
  }

  protected goBack(): void {
    if (!this.isFromSubmitals()) {
      void this.router.navigateByUrl('/user/my-alerts');
      return;
    }
    if (!this.applications.goBack()) this.overlays.navigateBack();
  }
}
