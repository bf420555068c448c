import { inject, Service } from '@angular/core';
import { countryOf } from '@app/core/profile/place-rules';
import { RestOfSending } from '@app/core/requests/rest-of-sending';
import { isSameId } from '@app/core/same-id';
import { SessionStore } from '@app/core/session/session-store';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { CandidateProfileService } from '../candidate-profile.service';
import { CompleteAndSignService } from './complete-and-sign.service';

/** Each candidate has one of each. */
export const SignedForm = { Application: 1, Disclaimer: 2 } as const;

interface Rest {
  /** Chosen for the disclaimer. */
  readonly stateId?: number | null;
}

/** What follows a signature: the document of it for the agency, and the state for which it holds. */
@Service()
export class SignedForms {
  private readonly profile = inject(CandidateProfileService);
  private readonly session = inject(SessionStore);
  private readonly signing = inject(CompleteAndSignService);

  readonly rest = new RestOfSending<Rest>({
    kind: 'signedForms',
    hasArrived: async (form) => {
      if (form === SignedForm.Application)
        return !!(await lastValueFrom(this.signing.getAoeDetails()));
      const disclaimer = await lastValueFrom(this.signing.getAgencyDisclaimerDetails());
      return Boolean(disclaimer.candidateDisclaimerAnswersId);
    },
    complete: (form, { stateId }) => {
      const done = { error: () => undefined };
      if (form === SignedForm.Application) this.signing.generateAoeDetails().subscribe(done);
      else this.signing.generateAgencyDisclaimerPdf().subscribe(done);
      if (stateId != null) void this.enterState(stateId).catch(() => undefined);
    },
  });

  /** Only into an address of the same country that still has none: nobody moves by signing. */
  private async enterState(stateId: number): Promise<void> {
    const { candidateContactDetails: home } = await firstValueFrom(
      this.profile.getEmploymentInfoDetails(),
    );
    if (home?.stateId) return;
    const lists = await firstValueFrom(this.profile.getCandidateDropdownDetails());
    const { defaultCountryId } = this.session.getUserInfo();
    const country = home?.countryId ?? countryOf(null, lists, defaultCountryId);
    if (!isSameId(country, countryOf(stateId, lists, defaultCountryId))) return;
    await lastValueFrom(this.signing.updateCandidateState(stateId));
  }
}
