import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { form, FormField, FormRoot, submit } from '@angular/forms/signals';
import { Router } from '@angular/router';
import { Toasts } from '@app/core/feedback/toasts';
import { requireAnswer } from '@app/core/forms/form-rules';
import { PageHistory } from '@app/core/navigation/page-history';
import { BiometricService } from '@app/core/session/biometric.service';
import { SessionStore } from '@app/core/session/session-store';
import { type SignInCredentials, SignInService } from '@app/core/session/sign-in.service';
import { WantedWork } from '@app/core/session/wanted-work';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { IonContent } from '@ionic/angular/ion-content';
import { EntryDraft } from '../entry-draft';
import { EntryFootComponent } from '../entry-foot.component';
import { AfterSignIn } from './after-sign-in';

/** Signs a candidate in, by password or by fingerprint or face. */
@Component({
  selector: 'app-login',
  imports: [
    CustomButtonsComponent,
    EntryFootComponent,
    FormField,
    FormRoot,
    HeaderComponent,
    IonContent,
    TextFieldComponent,
  ],
  templateUrl: './login.page.html',
  styleUrl: './login.page.scss',
  providers: [AfterSignIn],
})
export class LoginPage {
  private readonly afterSignIn = inject(AfterSignIn);
  private readonly biometrics = inject(BiometricService);
  private readonly draft = inject(EntryDraft);
  private readonly toasts = inject(Toasts);
  private readonly pages = inject(PageHistory);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly signIn = inject(SignInService);
  private readonly storage = inject(LocalStorageService);
  private readonly wanted = inject(WantedWork);

  private readonly credentials = signal<SignInCredentials>({ username: '', password: '' });
  protected readonly loginForm = form(this.credentials, (path) => {
    requireAnswer(path.username);
    requireAnswer(path.password);
  });
  private readonly isStored = signal(false);
  /** Who types nothing is asked for the fingerprint or face again: the first prompt may have been closed by mistake. */
  protected readonly canUseStored = computed(() => {
    const { username, password } = this.credentials();
    return this.isStored() && !username && !password;
  });
  /** Why the last try failed, until something else is typed. */
  protected readonly failure = linkedSignal<SignInCredentials, string | undefined>({
    source: this.credentials,
    computation: () => undefined,
  });

  ionViewWillEnter(): void {
    // Registration hands over the address of an account that exists already.
    const username = this.storage.getItem(StorageKeys.EMAIL_ID);
    // A password manager may have filled in both by now.
    if (username) this.loginForm().reset({ username, password: '' });
    if (this.leadSignedIn()) return;
    this.draft.takeUp('signInDraft');
    this.draft.keep('signInDraft');
    if (!username) void this.verifyIfKeyChainHasUserData();
  }

  ionViewDidLeave(): void {
    // Ionic keeps this page below the next one. From a detour the way leads back to the address.
    const username = this.isOnDetour() ? this.credentials().username : '';
    this.loginForm().reset({ username, password: '' });
    this.draft.drop('signInDraft');
    this.storage.setItem(StorageKeys.KEY_SELECTED_JOB_IDS, '[]');
    if (!this.afterSignIn.succeeded && !this.isOnDetour()) this.wanted.forget();
    this.storage.removeItem(StorageKeys.EMAIL_ID);
  }

  protected submitLoginForm(): void {
    // On a slow line this page stands until the next one can be drawn: a second tap is the same sign-in.
    if (!this.router.url.startsWith('/login')) return;
    if (this.canUseStored()) void this.verifyIfKeyChainHasUserData();
    else void submit(this.loginForm, () => this.userLoginCall(this.credentials()));
  }

  protected goToHome(): void {
    this.wanted.forget();
    void this.pages.leadBack('/home');
  }

  protected goToForgotPassword(): void {
    // What was said of the password would cover the field for the address there.
    this.toasts.dismissToasts();
    this.storage.setItem(StorageKeys.EMAIL_ID, this.credentials().username);
    void this.router.navigate(['/forgot-password'], { queryParams: { goto: 'home' } });
  }

  protected goToRegister(): void {
    void this.router.navigate(['/register'], { queryParams: { goto: 'login', refer: 'login' } });
  }

  private async verifyIfKeyChainHasUserData(): Promise<void> {
    const entry = await this.biometrics.readCredentials();
    if (entry) {
      const { user: username, credentials: password } = entry;
      await this.userLoginCall({ username, password, isStored: true });
    }
    this.isStored.set(await this.biometrics.hasCredentials());
  }

  /** True: the browser has a session, which would go on in the name of whoever signs in over it. */
  private leadSignedIn(): boolean {
    const isSignedIn = this.session.isUserLoggedIn();
    if (isSignedIn) void this.router.navigateByUrl('/user/dashboard');
    return isSignedIn;
  }

  private async userLoginCall(credentials: SignInCredentials): Promise<void> {
    // Somebody may have signed in in another tab since this page was entered.
    if (this.leadSignedIn()) return;
    const passwordMayHaveChanged = this.storage.getItem(StorageKeys.EMAIL_ID) !== undefined;
    this.failure.set(undefined);
    let landing: Promise<void> | undefined;
    const failure = await this.signIn.attempt(credentials, (result) => {
      landing = this.afterSignIn.goOn(credentials, result, { passwordMayHaveChanged });
    });
    this.failure.set(failure);
    await landing;
  }

  /** A new password and a new account are ways to sign in, too. */
  private isOnDetour(): boolean {
    return /^\/(forgot-password|register)\b/.test(this.router.url);
  }
}
