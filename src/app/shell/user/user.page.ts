import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { keepCompiled } from '@app/core/device/compiled-code';
import { GlobalService } from '@app/core/global.service';
import { preload } from '@app/core/idle';
import { leaveWhatWasAsked } from '@app/core/navigation/asked-here';
import { SessionStore } from '@app/core/session/session-store';
import { ConfigurationService } from '@app/core/settings/configuration.service';
import { environment } from '@app/core/settings/environment';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { PerDiemService } from '@app/perdiem/per-diem.service';
import { ShiftService } from '@app/perdiem/shift.service';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { ViewDidEnter, ViewWillEnter } from '@ionic/angular';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, map } from 'rxjs';
import { FabButtonComponent } from '../fab-button/fab-button.component';
import { Translations } from '../translations';
import { classicTabs, partsOf, raisedTabs, type Tab } from './tabs';

/** Holds every screen of a signed-in candidate, above the bottom bar. */
@Component({
  selector: 'app-user',
  imports: [FabButtonComponent, IconComponent, IonTabs],
  templateUrl: './user.page.html',
  styleUrl: './user.page.scss',
})
export class UserPage {
  private readonly configuration = inject(ConfigurationService);
  private readonly navigation = inject(NavController);
  private readonly perDiem = inject(PerDiemService);
  private readonly permissions = inject(PermissionsService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly shifts = inject(ShiftService);
  protected readonly global = inject(GlobalService);
  protected readonly translations = inject(Translations);

  private readonly isNewBottomMenu = environment.agencyConfig.isNewBottomMenu ?? false;
  /** Unknown until it matters. */
  private readonly worksPerDiem = signal(false);
  private readonly takesTimecards = computed(() =>
    [
      MobilePermission.TIMESHEETS_ENABLE_MANUAL_ENTRY,
      MobilePermission.TIMESHEETS_ENABLE_UPLOAD,
      MobilePermission.MOBILE_INSTRUCTIONS,
    ].some((key) => this.permissions.hasAgencyPermission(key)),
  );
  private readonly takesPerDiemTimecards = computed(
    () =>
      this.session.isPRNEnabled() &&
      this.permissions.hasAgencyPermission(MobilePermission.PRN_TIMESHEETS_ENABLE_MANUAL_ENTRY),
  );
  private readonly conditions = computed(() => ({
    isPRNEnabled: this.session.isPRNEnabled(),
    isTimesheetEnabled:
      this.takesTimecards() || (this.takesPerDiemTimecards() && this.worksPerDiem()),
  }));
  protected readonly tabs = computed(() =>
    this.isNewBottomMenu ? raisedTabs(this.conditions()) : classicTabs(this.conditions()),
  );
  protected readonly parts = computed(() => partsOf(this.tabs()));
  protected readonly address = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map((event) => event.urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );

  protected readonly userInfo = signal(this.session.getUserInfo());
  private readonly outlet = viewChild.required(IonTabs);
  private readonly left = signal(false);

  constructor() {
    // Whoever has signed in will be back.
    preload(keepCompiled);
    this.global.updateMenuSubject
      .pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe(() => void this.setBottomMenu());
    // The phone's back button works while the page is dimmed: nothing could end it on the next one.
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => (this.global.isBackdrop = false));
  }

  // Ionic tells only this page when a person comes back from outside the tabs: the one inside must know.
  ionViewWillEnter(): void {
    void this.configuration.refresh().then(() => this.setBottomMenu());
    void this.setBottomMenu();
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
    this.perDiem.openWeekView = false;
    if (!this.isSelected(tab)) leaveWhatWasAsked();
    void this.navigation.navigateRoot(`/user/${tab.name}`, { animated: false });
  }

  protected openAvailabilityShift(event: Event): void {
    this.global.openAddAvailabilitySubject.next(event);
  }

  protected openUnavailabilityShift(): void {
    this.global.openAddUnavailabilitySubject.next();
  }

  protected enablePRN(): void {
    this.global.enablePRNSubject.next();
  }

  protected isSelected(tab: Tab): boolean {
    // A followed notification leaves its data in the address: "dashboard?jobId=…" is no search for jobs.
    const address = this.address().replace(/\?.*/, '');
    return [tab.name, ...(tab.pages ?? [])].some((each) => address.includes(each));
  }

  /** The tabs follow the agency's switches by themselves. */
  private async setBottomMenu(): Promise<void> {
    this.userInfo.set(this.session.getUserInfo());
    if (this.takesTimecards() || !this.takesPerDiemTimecards()) return;
    // Only now does it matter whether this candidate works per diem; without an answer nothing changes.
    const worksPerDiem = await this.shifts.isCandidatePRN().catch(() => undefined);
    if (worksPerDiem !== undefined) this.worksPerDiem.set(worksPerDiem);
  }

  private get shownPage(): Partial<ViewWillEnter & ViewDidEnter> | undefined {
    const { outlet } = this.outlet();
    return outlet.isActivated ? outlet.component : undefined;
  }
}
