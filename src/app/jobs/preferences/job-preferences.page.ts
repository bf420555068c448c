import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { Router } from '@angular/router';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { GoogleAnalyticsService } from '@app/core/analytics/google-analytics.service';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { GlobalService } from '@app/core/global.service';
import { PageHistory } from '@app/core/navigation/page-history';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { idLists } from '@app/core/preference/job-preference-convert';
import { SessionStore } from '@app/core/session/session-store';
import { missingForAlert } from '@app/search/alert-rules';
import type { SearchPreference } from '@app/search/criteria-rules';
import { NotifySwitchComponent } from '@app/search/notify-switch.component';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CriteriaFormComponent } from './criteria-form/criteria-form.component';
import { CriteriaFormState } from './criteria-form/criteria-form.state';
import { SavedAlerts } from './saved-alerts';
import { SearchSaving } from './search-saving';
import { type DropdownItem, SelectDropdownComponent } from './select-dropdown.component';

/** Criteria to which other screens lead, by the ids of their places in the form. */
const places = ['location', 'weeklyPay', 'jobStartDate', 'firstTimeTraveler', 'bonus'];

/** What a candidate or visitor looks for, in every detail. */
@Component({
  selector: 'app-job-preferences',
  imports: [
    CriteriaFormComponent,
    CustomButtonsComponent,
    HeaderComponent,
    IonContent,
    IonFooter,
    LoadFailedComponent,
    NotifySwitchComponent,
    SelectDropdownComponent,
  ],
  providers: [CriteriaFormState, SavedAlerts, SearchSaving],
  templateUrl: './job-preferences.page.html',
  styleUrl: './job-preferences.page.scss',
})
export class JobPreferencesPage {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly attribution = inject(AppsflyersAnalyticsService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly feedback = inject(FeedbackService);
  private readonly injector = inject(Injector);
  private readonly global = inject(GlobalService);
  private readonly overlays = inject(OverlayService);
  private readonly pages = inject(PageHistory);
  private readonly preferences = inject(JobPreferenceService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  protected readonly alerts = inject(SavedAlerts);
  protected readonly form = inject(CriteriaFormState);
  protected readonly saving = inject(SearchSaving);

  protected readonly isSignedIn = signal(this.session.isUserLoggedIn());
  protected readonly hasMyAlertPermission = signal(false);
  /** Who came from the profile returns there. */
  protected readonly isFromProfile = signal(false);
  /** The list that was left may be another one than that of the search. */
  private readonly isFromList = signal(false);
  private readonly missingForAlert = computed(() =>
    missingForAlert(this.form.criteria(), this.form.lists()),
  );
  protected readonly canSaveAlert = computed(
    () => !this.missingForAlert() && (!this.alerts.selected() || this.alerts.hasUnsavedChanges()),
  );
  /** What the first of the grey buttons waits for. */
  protected readonly missing = computed(() => {
    if (!this.form.career()) return 'Choose a career field to find jobs.';
    const missing = this.hasMyAlertPermission() && this.missingForAlert();
    return missing ? `Choose a ${missing} to save an alert.` : '';
  });
  private readonly criteriaForm = viewChild(CriteriaFormComponent);
  private readonly visits = signal(0);

  ionViewWillEnter(): void {
    this.visits.update((visits) => visits + 1);
    this.isSignedIn.set(this.session.isUserLoggedIn());
    this.hasMyAlertPermission.set(this.session.hasMyAlertPermission());
    this.saving.readNotifies();
    void this.enter();
  }

  ionViewWillLeave(): void {
    // What is still on its way must not act on the next screen.
    this.visits.update((visits) => visits + 1);
  }

  /** Reads what is searched for now, and shows the criterion that another screen names. */
  protected async enter(): Promise<void> {
    const visit = this.visits();
    const { scrollTo, refer } = this.router.parseUrl(this.router.url).queryParams;
    const isInside = this.global.goToSelectedPref;
    this.global.goToSelectedPref = false;
    this.isFromProfile.set(refer === 'profile');
    this.isFromList.set(refer === 'list');
    if (this.hasMyAlertPermission()) void this.alerts.load();
    await this.form.load(() => this.read());
    if (visit !== this.visits() || !this.form.record()) return;
    this.alerts.takeReference();
    this.saving.begin();
    const place = places.find((each) => each === scrollTo);
    this.form.isPanelOpen.set(place !== undefined || isInside);
    if (place) await this.show(place);
  }

  protected async alertSelected({ id }: DropdownItem): Promise<void> {
    await this.alerts.choose(id);
  }

  /** Saves the search and opens its jobs. */
  protected async onFindJobs(): Promise<void> {
    this.analytics.sendEvent('search_button', {});
    if (await this.saving.save()) await this.leave();
  }

  /** The way back is a search as well, unless nothing was changed; what was never read is not saved over. */
  protected async goBack(): Promise<void> {
    if (!this.isFromProfile() && this.form.record() && !this.saving.hasChanges()) {
      if (this.isFromList()) this.overlays.navigateBack();
      else await this.leave({ isWayBack: true });
      return;
    }
    const outcome = this.form.record() ? await this.saving.saveOrGiveUp() : 'given up';
    if (outcome === 'saved') await this.leave();
    else if (outcome === 'given up') this.overlays.navigateBack();
  }

  /** False when the filters could not be saved and the person stays with them. */
  async mayGoBack(): Promise<boolean> {
    const isSamePerson = this.isSignedIn() === this.session.isUserLoggedIn();
    if (!isSamePerson || !this.form.record() || !this.saving.hasChanges()) return true;
    return (await this.saving.saveOrGiveUp()) !== undefined;
  }

  protected async onReset(): Promise<void> {
    if (!(await this.saving.reset())) return;
    this.alerts.deselect();
    if (this.isFromProfile()) await this.leaveToProfile();
  }

  /** Empties the form; what is saved stays. */
  protected async onJobReset(): Promise<void> {
    await this.form.clearDataOnChangeOfferings();
  }

  protected async onSaveSearch(): Promise<void> {
    await this.alerts.save();
  }

  /** Who has searched for nothing yet begins with the own career. */
  private async read(): Promise<SearchPreference> {
    const search = await this.preferences.globelPreferencesImpl();
    const { offeringId } = this.session.getUserInfo();
    if (search.offerings?.length || !offeringId) return search;
    return { ...search, offerings: [{ value: offeringId, label: offeringId }] };
  }

  private async leave({ isWayBack = false } = {}): Promise<void> {
    const isSignedIn = this.isSignedIn();
    const category = isSignedIn ? 'Job Board - Registered' : 'Job Board';
    this.analytics.sendEvent('Find Jobs Button Click', { event_category: category });
    const event = `job_landing_page_${isSignedIn ? 'registered' : 'unregistered'}_user`;
    void this.attribution.logSearchEvent(event, idLists(this.form.criteria()));
    const list = isSignedIn ? '/user/job' : '/job';
    if (this.isFromProfile()) await this.leaveToProfile();
    // The phone's back button would lead from the list to these filters, and from here to the list, for ever.
    else if (isWayBack) await this.pages.leadBack(list);
    else await this.router.navigateByUrl(list);
  }

  private async leaveToProfile(): Promise<void> {
    const message = "Job preference's has been saved!";
    await this.feedback.tell({ header: 'Success', message, buttons: ['Ok'] });
    await this.router.navigateByUrl('/user/profile');
  }

  private async show(place: string): Promise<void> {
    // Once only: coming back, a person finds the page at its top.
    await this.router.navigate([], {
      queryParams: { scrollTo: null },
      queryParamsHandling: 'merge',
      replaceUrl: true,
    });
    const reach = () => {
      const target = this.element.nativeElement.querySelector(`#${place}`);
      target?.scrollIntoView({ behavior: 'smooth' });
      // Some types of job have no start date.
      if (target && place === 'jobStartDate') void this.criteriaForm()?.chooseStartDate();
    };
    // Footer and slider take their size a moment after they are drawn: a way measured before ends too early.
    afterNextRender(() => setTimeout(reach, 300), { injector: this.injector });
  }
}
