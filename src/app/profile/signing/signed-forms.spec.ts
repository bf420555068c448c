import { TestBed } from '@angular/core/testing';
import { emptyProfileMasterData } from '@app/core/profile/profile-master-data';
import { SessionStore } from '@app/core/session/session-store';
import { of } from 'rxjs';
import { CandidateProfileService } from '../candidate-profile.service';
import { CompleteAndSignService } from './complete-and-sign.service';
import { SignedForm, SignedForms } from './signed-forms';

const texas = 44;
const lists = {
  ...emptyProfileMasterData(),
  allStates: [{ value: texas, label: 'Texas', code: 'TX', countryId: 1 }],
  organizationCountries: [{ value: 1, label: 'United States' }],
};

it.each([
  { home: undefined, isEntered: true },
  { home: { city: 'Houston', countryId: 1 }, isEntered: true },
  { home: { city: 'Makati', countryId: 3 }, isEntered: false },
  // She has moved since she signed.
  { home: { city: 'Columbus', stateId: 35 }, isEntered: false },
])('enters the state of a disclaimer into the address $home: $isEntered', async (each) => {
  const updateCandidateState = vi.fn(() => of(null));
  TestBed.configureTestingModule({
    providers: [
      {
        provide: CandidateProfileService,
        useValue: {
          getCandidateDropdownDetails: () => of(lists),
          getEmploymentInfoDetails: () => of({ candidateContactDetails: each.home }),
        },
      },
      {
        provide: CompleteAndSignService,
        useValue: {
          generateAgencyDisclaimerPdf: () => of(null),
          getAgencyDisclaimerDetails: () => of({ candidateDisclaimerAnswersId: 60 }),
          updateCandidateState,
        },
      },
    ],
  });
  vi.spyOn(TestBed.inject(SessionStore), 'getUserInfo').mockReturnValue({ defaultCountryId: '1' });
  const { rest } = TestBed.inject(SignedForms);
  rest.note(SignedForm.Disclaimer, { stateId: texas });
  await rest.resume();
  await new Promise((resolve) => setTimeout(resolve));
  expect(updateCandidateState.mock.calls).toEqual(each.isEntered ? [[texas]] : []);
});
