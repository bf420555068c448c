/*
 * Runs the same story over a table of forms: the nurse opens a stored record, the recruiter
 * changes that record in the sandbox behind the open page, the nurse then edits another field and
 * saves. Afterwards the stored record has to hold both changes. This proves something only if the
 * form has read the old values before the correction is made, so the order of steps in the shared
 * test matters. The last test covers a neighbouring case: a licence that somebody else enters
 * while the nurse's own request gets lost.
 */
import type { Page } from '@playwright/test';
import type { Candidate } from '../sandbox/data/candidates.ts';
import { licenseRecord } from '../sandbox/data/credentials.ts';
import { states } from '../sandbox/data/masters.ts';
import { towns } from '../sandbox/data/towns.ts';
import { found } from '../sandbox/service.ts';
import { CredentialsScreen } from './screens/credentials.ts';
import { FormScreen } from './screens/form.ts';
import { GeneralInformation } from './screens/general-information.ts';
import { LoginScreen } from './screens/login.ts';
import { QuickApplyScreen } from './screens/quick-apply.ts';
import { ReferencesScreen } from './screens/references.ts';
import { ResumeScreen } from './screens/resume.ts';
import { expect, hearThatNobodyKnows, test } from './walk.ts';

/** A form over a stored record: what the nurse changes in it, and what the recruiter corrects meanwhile. */
interface Correction {
  readonly open: (page: Page) => Promise<FormScreen>;
  /**
   * Works directly on the sandbox's own candidate object, without a request, so the open page
   * learns nothing of it.
   */
  readonly correct: (nurse: Candidate) => void;
  readonly change: (form: FormScreen) => Promise<void>;
  /**
   * Called after the save, and must read from the nurse afresh: corrections replace objects
   * instead of writing into them, so a reference taken earlier would still show the old values.
   */
  readonly saved: (nurse: Candidate) => unknown;
  /**
   * A subset of the saved record. It needs at least one field from `correct` and one from
   * `change`, or a lost edit would go unnoticed.
   */
  readonly both: Readonly<Record<string, unknown>>;
}

/**
 * Returns a new list with a changed copy of its first entry: `first([a, b], { x: 1 })` gives `[{
 * ...a, x: 1 }, b]`. The old list and entry stay as they were. An empty list would yield one entry
 * made of the changes alone.
 */
const first = <Entry extends object>(
  [entry, ...others]: readonly Entry[],
  changes: Entry | object,
) => [{ ...entry, ...changes }, ...others] as Entry[];

/**
 * Waits for the dashboard before going on, because loading another address at once could cut the
 * sign-in short.
 */
async function openProfile(page: Page, address: string): Promise<void> {
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  await page.goto(address);
}

/**
 * Copies both levels, so whoever still holds the earlier general information keeps seeing the
 * earlier values. The last name isn't part of this: it sits on the nurse herself and is set
 * separately.
 */
function correctContact(nurse: Candidate, changes: object): void {
  const { generalInformation: before } = nurse;
  const candidateContactDetails = { ...before.candidateContactDetails, ...changes };
  nurse.generalInformation = { ...before, candidateContactDetails };
}

/**
 * All three values come from one row of the table, so city, zip code and id belong together. The
 * renaming gives them the names that the contact details use.
 */
const {
  city,
  zip: zipcode,
  zipcodeDataId: zipcodeId,
} = found(
  towns.find((each) => each.city === 'Katy'),
  'town',
);
const katy = { city, zipcode, zipcodeId };

/**
 * Each key is put into a test title, so it has to read well after "what the recruiter corrects
 * in".
 */
const corrections: Readonly<Record<string, Correction>> = {
  'the general information': {
    open: async (page) => {
      await openProfile(page, '/user/candidate-profile/personalInformation');
      return new GeneralInformation(page);
    },
    correct: (nurse) => {
      nurse.lastName = 'Torres-Vega';
      correctContact(nurse, { dob: '1988-02-03', ...katy });
    },
    change: (form) => form.text('Middle Name').fill('Ines'),
    // The correction sets the last name on the nurse, yet it's expected here among the contact
    // details, so it must have arrived there once the save is done.
    saved: (nurse) => nurse.generalInformation.candidateContactDetails,
    both: { middleName: 'Ines', lastName: 'Torres-Vega', dob: '1988-02-03', ...katy },
  },
  'the personal information of quick applications': {
    open: async (page) => {
      await openProfile(page, '/user/profile/profile-info');
      return new FormScreen(page, 'app-personal-info');
    },
    correct: (nurse) => {
      nurse.lastName = 'Torres-Vega';
      correctContact(nurse, { zipcodeId });
    },
    // Only the last four digits are compared below, which leaves the form free to store the number
    // with formatting.
    change: (form) => form.text('Phone Number').fill('5550100888'),
    // Last name and phone are kept on the nurse, not in the contact details. Spread last, they win
    // over fields of the same name.
    saved: ({ generalInformation, lastName, phone }) => ({
      ...generalInformation.candidateContactDetails,
      lastName,
      phone,
    }),
    both: { phone: expect.stringMatching(/0888$/), lastName: 'Torres-Vega', zipcodeId },
  },
  'the employment of quick applications': {
    open: async (page) => {
      await openProfile(page, '/user/profile/employment');
      return new FormScreen(page, 'app-employment');
    },
    correct: ({ quickApply }) => {
      quickApply.employment = { ...quickApply.employment, licenseNumber: 'RN-2' };
    },
    // Years and months share one stored value with the months after the point: 9 months must give
    // something like "5.9". The years themselves aren't checked.
    change: (form) => form.text('Months').fill('9'),
    saved: ({ quickApply }) => quickApply.employment,
    both: { licenseNumber: 'RN-2', yearOfExpPrimaryProf: expect.stringMatching(/\.9$/) },
  },
  'a reference of quick applications': {
    open: async (page) => {
      const { reference } = await QuickApplyScreen.open(page, 'travel');
      await page.getByRole('button', { name: 'Dana Whitlock' }).first().click();
      return reference;
    },
    correct: (nurse) => {
      // Changes the first reference, so Dana Whitlock, whom `open` picks by name, has to be the
      // first one stored.
      nurse.references = first(nurse.references, { referencePhone: '5550100999' });
    },
    change: (form) => form.text('Job Title').fill('Director'),
    saved: ({ references }) => references[0],
    both: { title: 'Director', referencePhone: '5550100999' },
  },
  'a reference': {
    open: async (page) => {
      await openProfile(page, '/user/candidate-profile/reference');
      const references = new ReferencesScreen(page);
      await references.list.getByRole('button', { name: /^Mei Lindholm/ }).click();
      return references;
    },
    correct: (nurse) => {
      const document = new File(['%PDF-1.4'], 'scan.pdf', { type: 'application/pdf' });
      const [dana, luis, mei] = nurse.references;
      // Narrows the types for the lines below. With fewer than three references nothing is
      // corrected, and the comparison at the end fails instead of passing by accident.
      if (!dana || !luis || !mei) return;
      // The document and its name are replaced together, so the nurse's save must also leave a
      // file alone that she never touched.
      const corrected = { ...mei, lastName: 'Lindqvist', documentName: document.name, document };
      nurse.references = [dana, luis, corrected];
    },
    change: (form) => form.text('Job Title').fill('Dean'),
    saved: ({ references }) => references[2],
    both: { title: 'Dean', lastName: 'Lindqvist', documentName: 'scan.pdf' },
  },
  'a licence': {
    open: async (page) => {
      await openProfile(page, '/user/candidate-profile/licenses');
      const licenses = new CredentialsScreen(page, 'license');
      // The Texas licence has to be the first one stored, since `correct` and `saved` both go by
      // position.
      await licenses.edit('Texas');
      return licenses;
    },
    correct: ({ papers }) => {
      papers.licenses = first(papers.licenses, { expirationDate: '2031-05-31' });
    },
    change: (form) => form.text('License Number').fill('RN-77'),
    saved: ({ papers }) => papers.licenses[0],
    both: { licenseNumber: 'RN-77', expirationDate: '2031-05-31' },
  },
  'a certificate': {
    open: async (page) => {
      await openProfile(page, '/user/candidate-profile/certifications');
      const credentials = new CredentialsScreen(page, 'certifications');
      await credentials.edit('Basic Life Support (BLS)');
      return credentials;
    },
    correct: ({ papers }) => {
      papers.credentials = first(papers.credentials, { expirationDate: '2031-05-31' });
    },
    // Checking a radio that is already checked does nothing, so the stored certificate must start
    // with another answer for this to be a change.
    change: (form) => form.form.getByRole('radio', { name: 'No' }).check(),
    saved: ({ papers }) => papers.credentials[0],
    both: { ahaOption: 'NO', expirationDate: '2031-05-31' },
  },
  'a school': {
    open: async (page) => {
      const resume = await ResumeScreen.open(page, 'travel');
      // Opens the topmost row, which has to be the school at index 0 that the correction changes.
      await resume.list.locator('app-entry-row').first().getByRole('button').first().click();
      return resume.education;
    },
    correct: ({ profileFile }) => {
      const place = { stateId: 44, city: 'Katy' };
      profileFile.education = first(profileFile.education, { schoolName: 'Elm', ...place });
    },
    change: (form) => form.text('Field of Study').fill('Nursing and Midwifery'),
    saved: ({ profileFile }) => profileFile.education[0],
    both: { fieldOfStudy: 'Nursing and Midwifery', schoolName: 'Elm', city: 'Katy' },
  },
  'an employment': {
    open: async (page) => {
      const resume = await ResumeScreen.open(page, 'travel');
      await resume.entry('Lakeside General Hospital').first().click();
      return resume.employment;
    },
    correct: ({ profileFile }) => {
      profileFile.employments = first(profileFile.employments, { employedFromDate: '2020-03-01' });
    },
    change: (form) => form.text('Patient Ratio').fill('5'),
    saved: ({ profileFile }) => profileFile.employments[0],
    both: { patientRatio: '5', employedFromDate: '2020-03-01' },
  },
};

for (const [record, { open, correct, change, saved, both }] of Object.entries(corrections)) {
  test(`what the recruiter corrects in ${record} stays when the nurse saves something else`, async ({
    page,
    platform,
  }) => {
    // This is the account that every `open` signs in with, and the live object of the sandbox, so
    // corrections and saved values are both seen through it.
    const nurse = platform.world.candidateNamed('travel@carrowmede.test');
    if (!nurse) throw new Error('There is no such nurse.');
    const form = await open(page);
    const save = form.form.getByRole('button', { name: /^(Save|Add)$/ });
    // The form must be on the page before the correction. Otherwise it could load the corrected
    // record, and the test would pass without proving anything.
    await expect(save).toBeVisible();
    correct(nurse);
    await change(form);
    await save.click();
    // The dialog shows that the save has been answered. The next check reads the sandbox once and
    // doesn't retry, so it can't come earlier.
    await page.getByRole('alertdialog').getByRole('button', { name: 'Ok' }).click();
    expect(saved(nurse)).toMatchObject(both);
  });
}

test('a licence that the recruiter enters isn’t taken for the one whose answer was lost', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/CONNECTION_RESET POST .*licenses/);
  const papers = platform.world.candidateNamed('travel@carrowmede.test')?.papers;
  await openProfile(page, '/user/candidate-profile/licenses');
  const licenses = new CredentialsScreen(page, 'license');
  await licenses.add();
  await licenses.choose('Profession', 'Registered Nurse');
  await licenses.choose('State', 'Ohio');
  await licenses.text('License Number').fill('RN-1');
  await licenses.chooseExpiration();
  // Set only now, so that loading the page doesn't use up the single abort. The request never
  // reaches the sandbox, and the second save goes through.
  await page.route(/compliance\/licenses/, (route) => route.abort('connectionreset'), { times: 1 });
  const state = found(
    states.find((each) => each.code === 'FL'),
    'state',
  );
  const florida = licenseRecord({
    candidateProfLicenseId: 900,
    professionId: 1,
    stateId: state.value,
  });
  // The stored list now grows by one, just as if the lost request had arrived. Whoever only counts
  // licences would take Florida for the nurse's Ohio.
  papers?.licenses.push(florida);
  await licenses.save.click();
  await hearThatNobodyKnows(page);
  await licenses.saveAndLeave();
  // Ohio has to come after Florida, which shows that the second save really created it. Had
  // Florida been taken for it, Florida would be the last entry.
  expect(papers?.licenses.slice(-2)).toMatchObject([florida, { state: 'Ohio' }]);
});
