import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Subject } from 'rxjs';
import { BiometricService } from '@app/core/biometric.service';
import { GlobalService } from '@app/core/global.service';
import type { LoginResult, SignInCredentials } from '@app/core/sign-in.service';

/** What follows a sign-in: where the candidate lands, and what is offered there. */
@Service({ autoProvided: false })
export class AfterSignIn {
  private readonly biometrics = inject(BiometricService);
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);

  /** The pending job or shift is kept for the screen that goes on with it. */
  succeeded = false;

  async goOn(
    { username, password }: SignInCredentials,
    result: LoginResult,
    { passwordMayHaveChanged }: { passwordMayHaveChanged: boolean },
  ): Promise<void> {
    this.succeeded = true;
    this.global.jobSuggestionPageActionSubject = new Subject();
    await this.router.navigateByUrl('/user/dashboard');
    if (result.successCallBack) {
      await this.biometrics.confirmBiometricPermission(username, password, {
        reset: passwordMayHaveChanged,
      });
    }
    this.global.isSessionTimeout = false;
  }
}
