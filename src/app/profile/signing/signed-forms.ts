import { Service, inject } from '@angular/core';
import { RestOfSending } from '@app/core/requests/rest-of-sending';
import { lastValueFrom } from 'rxjs';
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
      if (stateId != null) this.signing.updateCandidateState(stateId).subscribe(done);
    },
  });
}
