import { Component, computed, inject } from '@angular/core';
import { type FieldTree, FormField } from '@angular/forms/signals';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { CustomSelectComponent } from '@app/ui/custom-select/custom-select.component';
import { TextFieldComponent } from '@app/ui/text-field/text-field.component';
import { codeOf } from '../code-rules';
import { EmailCheck } from './email-check';
import { PhoneCode } from './phone-code';
import { ReferrerLookup } from './referrer-lookup';
import { Registering } from './registering';
import { RegistrationState } from './registration.state';
import { nameCase, typedNameCase } from './registration-form';

/** Step 1 of the registration: who somebody is, proven by a text message, and who has sent them. */
@Component({
  selector: 'app-general-info',
  imports: [CustomCheckboxComponent, CustomSelectComponent, FormField, TextFieldComponent],
  templateUrl: './general-info.component.html',
  styleUrl: './general-info.component.scss',
})
export class GeneralInfoComponent {
  private readonly email = inject(EmailCheck);
  private readonly registering = inject(Registering);
  protected readonly code = inject(PhoneCode);
  protected readonly lookup = inject(ReferrerLookup);
  protected readonly state = inject(RegistrationState);

  protected readonly form = this.state.form.general;
  protected readonly codeOf = codeOf;
  protected readonly typedNameCase = typedNameCase;
  private readonly values = computed(() => this.state.values().general);

  protected readonly showsName = computed(
    () => this.values().hasNoReferralId || this.lookup.referrer() !== undefined,
  );

  protected finishName(field: FieldTree<string>): void {
    field().value.update(nameCase);
  }

  /** True when the address has an account, which is then said below it. */
  protected async verifyEmail(email: unknown): Promise<boolean> {
    const isTaken = await this.email.isTaken(String(email));
    if (isTaken) this.form.emailAddress().markAsTouched();
    return isTaken;
  }

  protected async leaveEmail(): Promise<void> {
    if (await this.verifyEmail(this.values().emailAddress)) await this.registering.offerLogin();
  }

  protected onMobileNumberChange(phoneNumber: unknown): void {
    if (!this.state.needsCode()) return;
    // A code belongs to the number that it was sent to.
    if (phoneNumber !== this.code.requested()?.phoneNumber) this.form.verificationCode().reset('');
    this.code.follow(String(phoneNumber));
  }

  protected resetReffralName(): void {
    this.lookup.forget();
    this.state.change({
      general: { referralId: '', referralName: '', hasNoReferralId: false },
    });
  }

  protected referralIdNoChecked(): void {
    this.lookup.forget();
    this.state.change({ general: { referralId: '', referralName: '' } });
  }

  /** A name that was found by its id is not to be mended: another friend has another id. */
  protected clearNameOnChange(): void {
    if (this.values().hasNoReferralId) return;
    this.lookup.forget();
    this.state.change({ general: { referralName: '' } });
  }
}
