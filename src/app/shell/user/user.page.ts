import { Component, DestroyRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import type { ViewDidEnter, ViewWillEnter } from '@ionic/angular';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, map } from 'rxjs';
import { environment } from '@app/core/environment';
import { GlobalService } from '@app/core/global.service';
import { MobilePermission } from '@app/core/mobile-permission';
import { PermissionsService } from '@app/core/permissions.service';
import { SessionStore } from '@app/core/session-store';
import { IconComponent } from '@app/ui/icon/icon.component';
import { type Tab, classicTabs, raisedTabs } from './tabs';

/** Holds every screen of a signed-in candidate, above the bottom bar. */
@Component({
  selector: 'app-user',
  imports: [IconComponent, IonTabs, TranslatePipe],
  templateUrl: './user.page.html',
  styleUrl: './user.page.scss',
})
export class UserPage {
  private readonly navigation = inject(NavController);
  private readonly permissions = inject(PermissionsService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  protected readonly global = inject(GlobalService);

  private readonly isNewBottomMenu = environment.agencyConfig.isNewBottomMenu ?? false;
  private readonly conditions = signal({ isPRNEnabled: false, isTimesheetEnabled: false });
  protected readonly tabs = computed(() =>
    this.isNewBottomMenu ? raisedTabs(this.conditions()) : classicTabs(this.conditions()),
  );
  protected readonly address = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map((event) => event.urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );

  private readonly outlet = viewChild.required(IonTabs);
  private readonly left = signal(false);

  constructor() {
    this.global.updateMenuSubject
      .pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe(() => this.setBottomMenu());
  }

  // Ionic tells only this page when a person comes back from outside the tabs: the one inside must know.
  ionViewWillEnter(): void {
    this.setBottomMenu();
    if (this.left()) this.shownPage?.ionViewWillEnter?.();
  }

  ionViewDidEnter(): void {
    if (this.left()) this.shownPage?.ionViewDidEnter?.();
    this.left.set(false);
  }

  ionViewDidLeave(): void {
    this.left.set(true);
  }

  protected onChangeTab(tab: Tab): void {
    this.global.prevActiveSegment = undefined;
    this.global.shiftDetailsData = undefined;
    this.global.requestShiftData = undefined;
    void this.navigation.navigateRoot(`/user/${tab.name}`, { animated: false });
  }

  protected isSelected(tab: Tab): boolean {
    return this.address().includes(tab.name);
  }

  /** Goes by the stored configuration: start-up and every resume keep it fresh. */
  private setBottomMenu(): void {
    const isPRNEnabled = this.session.isPRNEnabled();
    const isTimesheetEnabled = [
      MobilePermission.TIMESHEETS_ENABLE_MANUAL_ENTRY,
      MobilePermission.TIMESHEETS_ENABLE_UPLOAD,
      MobilePermission.MOBILE_INSTRUCTIONS,
    ].some((key) => this.permissions.hasAgencyPermission(key));
    this.conditions.set({ isPRNEnabled, isTimesheetEnabled });
  }

  private get shownPage(): Partial<ViewWillEnter & ViewDidEnter> | undefined {
    const { outlet } = this.outlet();
    return outlet.isActivated ? outlet.component : undefined;
  }
}
