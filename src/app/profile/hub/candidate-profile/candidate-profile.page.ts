import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { ApplicationsDoor } from '@app/applications/applications-door';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { GlobalService } from '@app/core/global.service';
import { PageHistory } from '@app/core/navigation/page-history';
import { whileShown } from '@app/core/navigation/while-shown';
import { HeaderComponent } from '@app/ui/header/header.component';
import type { ViewDidEnter, ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { catchError, filter, map, type Observable, of, startWith, switchMap, timer } from 'rxjs';
import { CandidateProfileService } from '../../candidate-profile.service';
import type { ProfilePercentageReply } from '../../profile-sections';
import { ProfileStatusComponent } from './profile-status.component';

/** Milliseconds after which the sections are shown without the percentage. */
const PATIENCE = 4000;

type Section = Partial<ViewWillEnter & ViewDidEnter & ViewWillLeave>;

/** The frame of the profile: how complete it is, and the section list or one section below. */
@Component({
  selector: 'app-candidate-profile',
  imports: [HeaderComponent, IonRouterOutlet, ProfileStatusComponent],
  templateUrl: './candidate-profile.page.html',
  styleUrl: './candidate-profile.page.scss',
})
export class CandidateProfilePage {
  private readonly applications = inject(ApplicationsDoor);
  private readonly pages = inject(PageHistory);
  private readonly profile = inject(CandidateProfileService);
  private readonly router = inject(Router);
  protected readonly global = inject(GlobalService);
  protected readonly overlays = inject(OverlayService);

  /** From the address: the menu stands in the place of the arrow back. */
  readonly hideBack = input<string>();
  /** From the address: "shift" when the per-diem profile led here. */
  readonly goto = input<string>();

  protected readonly isPhysicianOfferingProfile = computed(() =>
    this.profile.isPhysicianOfferingProfile(),
  );
  protected readonly isDashboardShow = toSignal(this.global.isDashboardView, { requireSync: true });
  /** The sections can be shown: an answer came, or none is to be expected. */
  protected readonly isProfileLoad = signal(false);
  /** The one that was opened last, also while another page has taken the place of the profile. */
  protected readonly section = signal<Section | undefined>(undefined);
  protected readonly shownPercentage = computed(
    () => this.global.profilePercent ?? (this.isProfileLoad() ? null : undefined),
  );

  private readonly address = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map((event) => event.urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );
  /** Opened as a part of per-diem work. */
  private readonly isPerDiem = computed(
    () => this.goto() === 'shift' || this.address().startsWith('/user/per-diem/'),
  );
  protected readonly title = computed(() =>
    this.isPerDiem() || this.isDashboardShow() ? 'Per Diem' : this.sectionName(),
  );

  private readonly outlet = viewChild(IonRouterOutlet);
  private readonly isReturn = signal(false);
  private readonly whileShown = whileShown();

  // Ionic tells only this page when a person leaves the profile or comes back: the section must know.
  ionViewWillEnter(): void {
    this.global.showBackButton = !this.hideBack();
    this.followPercentage();
    this.isReturn.set(this.section() !== undefined);
    if (this.isReturn()) this.shownSection?.ionViewWillEnter?.();
  }

  ionViewDidEnter(): void {
    if (this.isReturn()) this.shownSection?.ionViewDidEnter?.();
  }

  ionViewWillLeave(): void {
    // The outlet has let go of it by now.
    this.section()?.ionViewWillLeave?.();
    this.global.isDashboardView.next(false);
  }

  protected backPage(): void {
    this.global.backEvent.next(true);
    // From a section the way leads to the page before, as everywhere.
    if (this.sectionKey()) this.overlays.navigateBack();
    else if (this.applications.goBack()) return;
    else if (this.isPerDiem()) void this.pages.leadBack('/user/per-diem');
    else this.overlays.navigateBack();
  }

  private followPercentage(): void {
    this.profile.percentageChange
      .pipe(
        startWith(undefined),
        switchMap(() => this.getPercentage()),
        this.whileShown,
      )
      .subscribe((reply) => this.apply(reply));
    timer(PATIENCE)
      .pipe(this.whileShown)
      .subscribe(() => this.isProfileLoad.set(true));
  }

  /** Nothing when it fails: the flags stay as they were last heard. */
  private getPercentage(): Observable<ProfilePercentageReply | null> {
    return this.profile.getProfilePercentage().pipe(catchError(() => of(null)));
  }

  private apply(reply: ProfilePercentageReply | null): void {
    if (reply) {
      this.profile.applyPercentage(reply);
      this.tellCompletion(reply);
    }
    this.isProfileLoad.set(true);
    this.profile.profileListChange.next();
  }

  private tellCompletion(reply: ProfilePercentageReply): void {
    if ((reply.profilePercentage ?? 0) < 100 || reply.completionNotificationSent) return;
    this.profile.sendProfileCompletionNotification().subscribe({ error: () => undefined });
  }

  /** None while the list of sections is open. */
  private sectionKey(): string | undefined {
    return /\/candidate-profile\/([^/?]+)/.exec(this.address())?.[1];
  }

  private sectionName(): string {
    const key = this.sectionKey();
    if (key === 'build-resume') return 'Build Resume';
    const section = this.profile.getProfileSectionsList().find((each) => each.key === key);
    return section?.label ?? 'My Profile';
  }

  private get shownSection(): Section | undefined {
    const outlet = this.outlet();
    return outlet?.isActivated ? outlet.component : undefined;
  }
}
