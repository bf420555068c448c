/*
 * Walks through the lists of certificates and licences as a nurse would: adding, editing, refused
 * and lost requests, deleting, and coming back to a job that asked for a certificate. The page is
 * checked at each stage, and the sandbox's stored papers are compared where the screen alone can't
 * prove the result. Within a test the steps build on each other, so the records left by one step
 * are the starting point of the next. Failures are announced to the platform first and then
 * provoked for a single request.
 */
import { CredentialsScreen } from './screens/credentials.ts';
import { JobDetails } from './screens/job-details.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { ProfileScreen } from './screens/profile.ts';
import { checkAccessibility, expect, loseAnswer, test } from './walk.ts';

const bls = 'Basic Life Support (BLS)';

test('a newcomer adds a certificate with its card; a refusal and a lost file keep everything', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/POST .*certificates/);
  const profile = await ProfileScreen.open(page, 'new');
  await profile.section('Credentials').click();
  const credentials = new CredentialsScreen(page, 'certifications');
  await expect(profile.mark(credentials.list, 'To do')).toBeVisible();
  await checkAccessibility(page);

  await credentials.add();
  await expect(credentials.save).toBeDisabled();
  await credentials.choose('Credential Name', bls);
  const heart = credentials.form.getByRole('radiogroup', { name: /American Heart/ });
  // "No" is the preset answer, so the 'YES' found in the stored record later proves that the
  // nurse's choice was sent.
  await expect(heart.getByLabel('No')).toBeChecked();
  await heart.getByLabel('Yes').check();
  await credentials.attach('BLS front.pdf');
  await credentials.chooseExpiration();
  // The first file stays when the second can't be taken.
  await credentials.attach('BLS.exe', 'application/x-msdownload');
  await credentials.answer('Okay');
  await expect(credentials.form.getByText('BLS front.pdf')).toBeVisible();
  await checkAccessibility(page);

  // Only the next matching request is refused. The save after it succeeds without anything being
  // filled in again, which is how the test knows that the form kept its content.
  platform.disturb.refuseNext(/POST .*certificates/, 409, 'busy', 'Your file is being checked.');
  await credentials.save.click();
  await expect(credentials.form.getByText('Your file is being checked.')).toBeVisible();
  // The certificate and its card arrive, the answer doesn't.
  await page.route(/compliance\/certificates\?/, loseAnswer, { times: 1 });
  await credentials.saveAndLeave();
  // One row, not two: saving again after a lost answer mustn't create the certificate a second
  // time.
  await expect(credentials.rows).toHaveCount(1);
  await expect(credentials.rows).toContainText(/Expiration: \d\d\/\d{4}/);
  await expect(profile.mark(credentials.list, 'Complete')).toBeVisible();
  const newcomer = platform.world.candidateNamed('new@carrowmede.test');
  // Arrays have to match in length here, so this also says that there is exactly one certificate
  // with exactly one document.
  expect(newcomer?.papers.credentials).toMatchObject([
    { credentialId: 301, ahaOption: 'YES', documents: [{ documentName: 'BLS front.pdf' }] },
  ]);

  await credentials.add();
  const offer = await credentials.offer('Credential Name');
  // Waits until there are options at all. The next check expects none of a certain name and would
  // pass on a list that is still empty.
  await expect(offer.getByRole('option')).not.toHaveCount(0);
  await expect(offer.getByRole('option', { name: bls })).toHaveCount(0);
  await offer.getByRole('button', { name: 'Back' }).click();
  await credentials.form.getByRole('button', { name: 'Cancel' }).click();

  await credentials.edit(bls);
  // A phone may leave the ending out. The old card goes before the new one is saved.
  await credentials.attach('BLS back');
  await credentials.form.getByRole('button', { name: 'Delete BLS front.pdf' }).click();
  await credentials.answer('Yes');
  await expect(credentials.form.getByText('BLS front.pdf')).toHaveCount(0);
  // The file arrives, the answer doesn't.
  await page.route(/\/documents(\?|$)/, loseAnswer, { times: 1 });
  // The new card must not be stored twice although its answer is lost. The next steps show this:
  // deleting one "BLS back.pdf" leaves no documents.
  await credentials.saveAndLeave();

  await credentials.edit(bls);
  // Starts listening before the click and is awaited only after it, so a download that begins at
  // once isn't missed.
  const download = page.waitForEvent('download');
  await credentials.form.getByRole('button', { name: 'Open BLS back.pdf' }).click();
  expect((await download).suggestedFilename()).toBe('BLS back.pdf');
  await credentials.form.getByRole('button', { name: 'Delete BLS back.pdf' }).click();
  await credentials.answer('Yes');
  // Deleting a stored file takes effect without a save, and with the last one the form closes. The
  // certificate itself stays, with an empty list of documents.
  await expect(credentials.form).toBeHidden();
  expect(newcomer?.papers.credentials).toMatchObject([{ documents: [] }]);
});

test('a licence of a compact state asks for it once, and can be deleted again', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/409 DELETE/);
  const profile = await ProfileScreen.open(page, 'travel');
  await profile.section('License(s)').click();
  const licenses = new CredentialsScreen(page, 'license');
  // The starting number. After Ohio has been added and deleted the list must be back at four.
  await expect(licenses.rows).toHaveCount(4);
  await checkAccessibility(page);

  await licenses.add();
  await licenses.choose('Profession', 'Registered Nurse');
  // A locator looks anew at each use, so it can be made before the group is on the page: absent
  // for Illinois, present for Ohio.
  const compact = licenses.form.getByRole('radiogroup', { name: 'Compact' });
  await licenses.choose('State', 'Illinois');
  await expect(compact).toHaveCount(0);
  await licenses.choose('State', 'Ohio');
  await compact.getByLabel('Yes').check();
  const number = licenses.form.getByRole('textbox', { name: 'License Number' });
  // Typed key by key, as the field filters while the nurse types: of "RN#77 1" only the "#" is
  // dropped. The cleaned value is also what must be stored.
  await number.pressSequentially('RN#77 1');
  await expect(page.getByText('only accepts letters, numbers and - (hyphen)')).toBeVisible();
  await expect(number).toHaveValue('RN77 1');
  const review = licenses.form.getByRole('radiogroup', { name: /Under Review/ });
  const explanation = licenses.form.getByRole('textbox', { name: 'Explanation' });
  await expect(explanation).toBeDisabled();
  await review.getByLabel('Yes').check();
  await explanation.fill('A mix-up of names.');
  // Going back to "No" has to empty the explanation as well, or a text that no longer applies
  // would be saved. The stored notes are therefore expected to be null.
  await review.getByLabel('No').check();
  await expect(explanation).toHaveValue('');
  await licenses.chooseExpiration();
  // The keyboard's "Done" only closes it: the day can still be another one.
  await number.press('Enter');
  await licenses.chooseExpiration();
  await checkAccessibility(page);
  await licenses.saveAndLeave();
  const nurse = platform.world.candidateNamed('travel@carrowmede.test');
  expect(nurse?.papers.licenses.at(-1)).toMatchObject({
    state: 'Ohio',
    licenseNumber: 'RN77 1',
    licenceCompact: true,
    licenseUnderReviewOrSuspension: false,
    notes: null,
  });

  await licenses.add();
  const offer = await licenses.offer('State');
  // Oregon proves that the options have loaded; only then does the absence of Ohio, which now has
  // a licence, mean anything.
  await expect(offer.getByRole('option', { name: 'Oregon' })).toHaveCount(1);
  await expect(offer.getByRole('option', { name: 'Ohio' })).toHaveCount(0);
  await offer.getByRole('button', { name: 'Back' }).click();
  await licenses.form.getByRole('button', { name: 'Cancel' }).click();

  const ohio = licenses.rows.filter({ hasText: 'Ohio' });
  // The first round is refused and the second goes through. Finding the same row again in the
  // second round shows that the refusal left the licence in place.
  for (const refused of [true, false]) {
    if (refused) platform.disturb.refuseNext(/DELETE/, 409, 'needed', 'An assignment needs it.');
    await ohio.getByRole('button', { name: /^Edit or delete/ }).click();
    await page.getByRole('button', { name: 'Delete', exact: true }).click();
    await licenses.answer('Yes');
    if (refused) await expect(page.getByText('An assignment needs it.')).toBeVisible();
  }
  await licenses.answer('Ok');
  await expect(licenses.rows).toHaveCount(4);

  // One that is gone meanwhile doesn't become a new one.
  if (nurse) nurse.papers.licenses = nurse.papers.licenses.slice(1);
  // The licence was removed in the sandbox only, so the page still lists it. Opening it must make
  // the row disappear, from four to three.
  await licenses.rows.getByRole('button', { name: 'Texas' }).first().click();
  await expect(licenses.rows).toHaveCount(3);
});

test('from a job that misses a certificate a nurse adds it, and finds it no longer missing', async ({
  page,
  platform,
}) => {
  const { jobs } = platform.world;
  const job = jobs.find(
    (each) =>
      each.certificates.includes('PALS') && each.professionId === 1 && each.jobTypeId === 'TRAVEL',
  );
  if (!job) throw new Error('No job asks for it.');
  // Replaces the content of the array in place, because the sandbox holds this same array. With a
  // single job left, the search can show no other.
  jobs.splice(0, Infinity, job);
  const nurse = platform.world.candidateNamed('travel@carrowmede.test');
  // Emptied before the page is opened, so that each certificate the job asks for counts as
  // missing.
  nurse?.papers.credentials.splice(0, Infinity);
  const login = await LoginScreen.open(page);
  await login.signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/dashboard/);
  const search = await JobSearch.open(page, '/user/job');
  const details = await JobDetails.openFrom(search, { page, job });
  const missing = (name: string) => details.sheet.getByRole('button', { name, exact: true });
  await details.button('Missing').click();
  await missing('PALS Certification').click();

  const credentials = new CredentialsScreen(page, 'certifications');
  await credentials.add();
  await credentials.choose('Credential Name', 'Pediatric Advanced Life Support (PALS)');
  await credentials.chooseExpiration();
  await checkAccessibility(page);
  await credentials.saveAndLeave();
  await expect(credentials.rows).toHaveCount(1);
  await credentials.list.getByRole('button', { name: 'Back' }).click();
  // BLS is still missing, and its button shows that the list is there again. Without this, the
  // absence of PALS could pass on an unfinished page.
  await expect(missing('BLS Certification')).toBeVisible();
  await expect(missing('PALS Certification')).toHaveCount(0);
});
