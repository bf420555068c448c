import { Component, computed, effect, inject, input, viewChild } from '@angular/core';
import { FormField, FormRoot } from '@angular/forms/signals';
import { Router } from '@angular/router';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { AccountApi } from '@app/core/api/account-api';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { PageHistory } from '@app/core/navigation/page-history';
import { WantedWork } from '@app/core/session/wanted-work';
import { environment } from '@app/core/settings/environment';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { MissingAnswersComponent } from '@app/ui/form-frame/missing-answers.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { IonContent } from '@ionic/angular/ion-content';
import { EntryFootComponent } from '../entry-foot.component';
import { PASSWORD_HINT } from '../password-rules';
import { CareerInfoComponent } from './career-info.component';
import { EmailCheck } from './email-check';
import { GeneralInfoComponent } from './general-info.component';
import { PhoneCode } from './phone-code';
import { ReferrerLookup } from './referrer-lookup';
import { Registering } from './registering';
import { RegistrationState } from './registration.state';
import { toRegisterLog } from './registration-request';

const stepTitles = ['General Info', 'Job Preferences', 'Create Password'];

/** Three short steps to an account. Each stands in the address, so that every way back leads one step back. */
@Component({
  selector: 'app-register',
  imports: [
    CareerInfoComponent,
    CustomButtonsComponent,
    CustomCheckboxComponent,
    EntryFootComponent,
    FormField,
    FormRoot,
    GeneralInfoComponent,
    HeaderComponent,
    IonContent,
    MissingAnswersComponent,
    TextFieldComponent,
  ],
  providers: [EmailCheck, PhoneCode, ReferrerLookup, Registering, RegistrationState],
  templateUrl: './register.page.html',
  styleUrl: './register.page.scss',
})
export class RegisterPage {
  private readonly account = inject(AccountApi);
  private readonly analytics = inject(AppsflyersAnalyticsService);
  private readonly pages = inject(PageHistory);
  private readonly overlays = inject(OverlayService);
  private readonly router = inject(Router);
  private readonly storage = inject(LocalStorageService);
  private readonly wanted = inject(WantedWork);
  protected readonly registering = inject(Registering);
  protected readonly state = inject(RegistrationState);

  /** From the address. */
  readonly step = input<string>();

  protected readonly agencyName = environment.agencyConfig.agencyName;
  protected readonly passwordHint = PASSWORD_HINT;
  protected readonly form = this.state.form;
  protected readonly currentStep = computed(() =>
    Math.min(3, Math.max(1, Number(this.step()) || 1)),
  );
  protected readonly title = computed(() => stepTitles[this.currentStep() - 1] ?? '');
  private readonly content = viewChild(IonContent);

  constructor() {
    // Before the page is drawn: what was typed before a reload would push down what is there.
    this.state.enter(this.registering.query);
    // The button that leads on stands at the foot of a long step: the next one begins at its head.
    effect(() => {
      this.currentStep();
      void this.content()?.scrollToTop();
    });
  }

  ionViewWillEnter(): void {
    if (!this.state.isOpen()) this.state.enter(this.registering.query);
    // Without what was typed before it, a later step leads nowhere.
    if (this.firstOpenStep < this.currentStep()) void this.open(this.firstOpenStep, true);
    void this.analytics.logEvent('regn1_page_loaded', this.registering.careerDetails());
  }

  ionViewWillLeave(): void {
    this.storage.clearSelectedJobs();
    if (!this.registering.keepsApplication() && !this.leadsToLogin) this.wanted.forget();
  }

  ionViewDidLeave(): void {
    this.state.leave();
  }

  /** From the step of the button: a second quick tap must not skip the next one. */
  protected async goToNextStep(from: number): Promise<void> {
    if (from === 1) {
      void this.analytics.logEvent('regn4_next_clicked');
      // The agency may call somebody who gives up half way.
      const log = toRegisterLog(this.state.values().general);
      this.account.registerUserLog(log).subscribe({ error: () => undefined });
    }
    await this.open(from + 1);
  }

  protected goBack(): void {
    if (this.currentStep() > 1) this.overlays.navigateBack();
    else void this.onCancel();
  }

  protected async onRegister(): Promise<void> {
    await this.registering.onRegister(() => void this.open(this.firstOpenStep));
  }

  protected explainNewsletter(event: Event): void {
    void this.overlays.showInfoPopover(
      event,
      'News for travelling healthcare staff,<br>from the people who look after your assignments.',
      'qmr-popover',
    );
  }

  protected async open(step: number, replaceUrl = false): Promise<void> {
    const queryParams = { step: step > 1 ? step : null };
    await this.router.navigate([], { queryParams, queryParamsHandling: 'merge', replaceUrl });
  }

  /** The first step that isn't complete. */
  private get firstOpenStep(): number {
    if (this.form.general().invalid()) return 1;
    return this.form.career().invalid() ? 2 : 3;
  }

  /** Back to where the registration came in between; picked jobs are found picked again. */
  private async onCancel(): Promise<void> {
    const { goto } = this.registering.query;
    if (goto !== 'login') this.wanted.forget();
    const picked = (key: string) => this.storage.getItem(key) ?? '[]';
    this.storage.setItem('setSelectedJobs', picked(StorageKeys.KEY_SELECTED_JOBS));
    this.storage.setItem('setSelectedJobIds', picked(StorageKeys.KEY_SELECTED_JOB_IDS));
    const segment = this.storage.getItem('jobActiveSegment');
    this.storage.removeItem('jobActiveSegment');
    const refer = 'home';
    if (goto === 'shift') {
      await this.pages.leadBack('/per-diem', { refer });
    } else if (goto === 'login') {
      // It keeps its own wishes.
      await this.pages.leadBack('/login');
    } else if (goto) {
      const queryParams = { refer, isRegistrationCancelled: true, segment };
      await this.pages.leadBack(`/${goto}`, queryParams);
    } else await this.pages.leadBack('/home');
  }

  /** Back where somebody signs in: the application goes on after that as well. */
  private get leadsToLogin(): boolean {
    return /^\/login\b/.test(this.router.url);
  }
}
