/*
 * Follows applications for a job from the search through the details to the platform's record,
 * including refusals, lost connections, restarts of the app and detours through sign-in or
 * registration. `keepThreeJobs` first cuts the world down to three jobs, and `searchAsNurse` or a
 * visitor's search then opens the list on them, so the order of the two matters. `JobDetails`
 * handles the sheet and the answers. The tests hold, refuse or cut single requests to reach a
 * certain moment, and finally check the page, the world or both.
 */
import type { Page, Route } from '@playwright/test';
import type { World } from '../sandbox/world.ts';
import { playPhone } from './phone.ts';
import { GeneralInformation } from './screens/general-information.ts';
import { JobDetails } from './screens/job-details.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { ForgotPasswordScreen } from './screens/password.ts';
import { PayDetails } from './screens/pay-details.ts';
import { RegistrationScreen } from './screens/registration.ts';
import {
  checkAccessibility,
  endApp,
  expect,
  hearThatNobodyKnows,
  hold,
  loseNetwork,
  settle,
  test,
} from './walk.ts';

const nurse = 'travel@carrowmede.test';

type Job = World['jobs'][number];

/** Leaves three travel jobs for registered nurses, far from the candidate's home and at three facilities. */
function keepThreeJobs({ jobs }: World): [Job, Job, Job] {
  // Travel jobs for registered nurses outside Texas, where the candidate's home is, so that no
  // question about distance comes up unless a test sets one up.
  const wanted = jobs.filter(
    (job) => job.professionId === 1 && job.jobTypeId === 'TRAVEL' && job.stateCode !== 'TX',
  );
  // The map keeps one job for each facility: the last one found, at the place of the first. From
  // A1, B1, A2 it makes A2, B1. Then the first three are taken.
  const kept = [...new Map(wanted.map((job) => [job.clientId, job])).values()].slice(0, 3);
  // Changes the array itself, because the platform goes on serving from the same one. A new array
  // would stay unnoticed.
  jobs.splice(0, Infinity, ...kept);
  // The cast promises three jobs without checking. Were there fewer, the expected “3 Results” in
  // the search would tell.
  return kept as [Job, Job, Job];
}

/**
 * Call it after `keepThreeJobs`, since it waits for exactly three results.
 */
async function searchAsNurse(page: Page): Promise<JobSearch> {
  await LoginScreen.enter(page, nurse);
  const search = await JobSearch.open(page, '/user/job');
  await expect(search.results).toHaveText('3 Results');
  return search;
}

test('a nurse applies for a job with her usual answers, then withdraws', async ({
  page,
  platform,
}) => {
  const [job] = keepThreeJobs(platform.world);
  // A text of the facility's stays in its place, whatever it brings along.
  job.jobDescription = `<p>Days off.</p>
    <button>A <div><table><button>Day</button></table></div></button>
    <ul><li><object><div><li>Nights</li></div></object></li></ul>
    <a href="https://example.org" style="position:fixed;inset:0;width:100vw;height:100vh">Sign in</a>`;
  const candidate = platform.world.candidateNamed(nurse);
  const search = await searchAsNurse(page);
  const details = await JobDetails.openFrom(search, { page, job });
  // A trial click runs the checks for whether the element can be hit and then doesn't click. It
  // would fail if the link in the description, styled to cover the whole screen, lay over it.
  await details.sheet.getByText(/% Match/).click({ trial: true });
  await checkAccessibility(page);

  await details.learnMore();
  // “Evening” comes from her usual answers. Seeing it checked also means that the answers have
  // been loaded.
  await expect(details.answers.getByRole('radio', { name: 'Evening' })).toBeChecked();
  // There is nothing like it any more.
  platform.world.jobs.splice(0, Infinity, job);
  await details.takeOff('12', '5');
  await checkAccessibility(page);
  await details.submit();
  // With no other job in the world there is nothing to suggest, so a plain message confirms the
  // application. Where others are left, a page of suggestions appears instead.
  await expect(page.getByText('Your application is in!')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(details.button('Withdraw')).toBeVisible();
  const application = candidate?.submittals.find(({ jobId }) => jobId === job.jobId);
  expect(application?.answers).toMatchObject({ bestTimeToContact: 'EVENING' });
  expect(application?.payPackage).toMatchObject({ dealSheetHousingTypeId: 'STIPEND' });
  // The days were picked as 12 and then 5, but are recorded in the order of the calendar. The last
  // two characters of the date are its day.
  expect(candidate?.timeOff.map(({ startDate }) => startDate.slice(-2))).toEqual(['05', '12']);

  // In a lift, whose doors close before the answer comes.
  platform.expectErrors(/ERR_/);
  // Cuts just one request. The second attempt reaches the platform, once the connection is
  // restored below.
  await page.route(/jobs\/retract/, loseNetwork, { times: 1 });
  await details.button('Withdraw').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await hearThatNobodyKnows(page);
  await page.context().setOffline(false);
  await details.button('Withdraw').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(details.sheet).toBeHidden();
  // Two attempts were made, but the first was stopped in the browser. The platform has seen one.
  expect(platform.count(/jobs\/retract/)).toBe(1);
  await expect(search.jobs.first()).toBeVisible();
  await expect(search.jobs.getByText('Applied')).toBeHidden();
  expect(candidate?.submittals.some(({ jobId }) => jobId === job.jobId)).toBe(false);
});

test('who stops waiting on the way to an application can take it up again', async ({
  page,
  platform,
}) => {
  test.slow();
  const [job] = keepThreeJobs(platform.world);
  const search = await searchAsNurse(page);
  // Waits until the overlay has really gone, as it would catch the next tap.
  const cancel = async () => {
    await page.getByRole('button', { name: 'Cancel' }).click();
    await expect(page.locator('ion-loading')).toHaveCount(0);
  };
  // Holds back the details of this job until `free` is called. Both ways into the application need
  // them, so each can be cancelled while it waits.
  const free = await hold(page, new RegExp(`jobs/${job.jobId}/details`));
  const details = await JobDetails.openFrom(search, { page, job });
  await details.button('Learn More').click();
  await cancel();
  await details.button('Customize Pay').click();
  await cancel();
  free();
  // The cancelled attempts must not have left anything behind that blocks a new one.
  await details.learnMore();
  // A second hold, at the check that comes with submitting. Cancelling there must keep the
  // answers, so that the same form can be submitted again.
  const freeSubmit = await hold(page, /checkJobMatches/);
  await details.submit();
  await cancel();
  freeSubmit();
  await details.submit();
  await expect(page.getByText('Your application is in!')).toBeVisible();
});

test('an application that fails is sent again with the same answers, and then leads to jobs like it', async ({
  page,
  platform,
}) => {
  test.slow();
  // One pattern for each failure below: the refused application, the refused profile and the lost
  // connection.
  platform.expectErrors(/500 POST .*jobs\/apply/, /502 GET .*profile/, /ERR_EMPTY_RESPONSE/);
  const [job] = keepThreeJobs(platform.world);
  const { applicationDetails } = platform.world.candidateNamed(nurse) ?? {};
  // A usual answer that differs from what she types. If it turned up later, the draft would have
  // lost to the profile.
  Object.assign(applicationDetails ?? {}, { specialRequests: 'No floating' });
  const details = await JobDetails.openFrom(await searchAsNurse(page), { page, job });
  // Without the profile the answers still open and can be filled in, after a message.
  platform.disturb.refuseNext(/^GET .*\/profile$/, 502, 'error', 'No profile now.');
  await details.learnMore();
  await expect(page.getByText('No profile now.')).toBeVisible();
  const requests = details.answers.getByRole('textbox', { name: 'Special Requests' });
  await requests.fill('every other Friday off');
  await endApp(page);
  await JobDetails.openFrom(await JobSearch.open(page, '/user/job'), { page, job });
  await details.learnMore();
  // The draft has survived the end of the app, with its first letter made a capital by the form,
  // and goes before the usual “No floating”.
  await expect(requests).toHaveValue('Every other Friday off');
  await details.answers.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Stay' }).click();
  platform.disturb.refuseNext(/jobs\/apply$/, 500, 'error', 'Please try again.');
  await details.submit();
  await expect(page.getByText('Please try again.')).toBeVisible();
  await expect(requests).toHaveValue('Every other Friday off');
  // An answer emptied on purpose is an answer, too. After the restart the field has to stay empty
  // and not fall back to the usual text.
  await requests.fill('');
  await endApp(page);
  await JobDetails.openFrom(await JobSearch.open(page, '/user/job'), { page, job });
  await details.learnMore();
  await expect(page.getByText('You entered this earlier.')).toBeVisible();
  await expect(requests).toHaveValue('');
  await requests.fill('Every other Friday off');

  // What the start does in the background would lose it once more.
  await settle(page);
  platform.disturb.connectionLost = true;
  await details.submit();
  await expect(page.getByText('No Internet connection found.')).toBeVisible();
  // Restored before the message is closed, so that the next attempt finds a connection.
  platform.disturb.connectionLost = false;
  await page.getByRole('button', { name: 'Okay' }).click();
  await expect(requests).toHaveValue('Every other Friday off');
  await details.submit();

  await expect(page).toHaveURL(/suggestion/);
  const suggestions = page.locator('app-apply-submit-application-popup');
  await expect(suggestions.getByRole('heading', { name: 'Your application is in!' })).toBeVisible();
  // Three jobs less the one just applied for leave two to suggest.
  await expect(suggestions.locator('app-job-card')).toHaveCount(2);
  await expect(details.sheet).toBeHidden();
  await checkAccessibility(page);
  const { submittals = [] } = platform.world.candidateNamed(nurse) ?? {};
  // Submitted three times, refused once and cut off once, the application must exist a single
  // time.
  expect(submittals.filter(({ jobId }) => jobId === job.jobId)).toHaveLength(1);

  // The address alone says nothing of an application.
  await page.reload();
  await expect(suggestions.getByRole('heading', { name: 'keep things moving' })).toBeVisible();
});

test('a refusal that comes while the answers still slide away stands below the header', async ({
  page,
  platform,
}) => {
  // Turns the animations on for this test, as the refusal has to arrive while the answers are
  // still moving.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  platform.expectErrors(/500 POST .*jobs\/apply/);
  const [job] = keepThreeJobs(platform.world);
  const details = await JobDetails.openFrom(await searchAsNurse(page), { page, job });
  await details.learnMore();
  platform.disturb.refuseNext(/jobs\/apply$/, 500, 'error', 'Please try again.');
  await details.submit();
  const refusal = page.getByText('Please try again.');
  await expect(refusal).toBeVisible();
  await expect(details.answers).toBeVisible();
  // Measured from the top of the window. A message placed relative to the sliding answers would
  // stand further down.
  expect((await refusal.boundingBox())?.y).toBeLessThan(120);
});

test('an application that fails after its job was left asks for nothing over the list', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/502 POST .*jobs\/apply/);
  const [job] = keepThreeJobs(platform.world);
  const details = await JobDetails.openFrom(await searchAsNurse(page), { page, job });
  await details.learnMore();
  // Hands the caught request over to the test, which can then answer it at a moment of its
  // choosing.
  const held = Promise.withResolvers<Route>();
  await page.route(/jobs\/apply\?/, (route) => held.resolve(route));
  await details.submit();
  const application = await held.promise;
  // The answers close while the platform still thinks, which makes it possible to leave the job
  // before the result is known.
  await expect(details.answers).toBeHidden();
  await page.goBack();
  await expect(details.sheet).toBeHidden();
  await application.fulfill({ status: 502 });
  // As the job is no longer on the screen, the message has to name the facility. The answers stay
  // closed, because they would cover a list that has nothing to do with them.
  await expect(page.getByText(`Your application at ${job.clientName} isn’t`)).toBeVisible();
  await expect(details.answers).toBeHidden();
});

// Both ways end in the same answers, so they share the second half of the test. The text goes into
// the title to keep the two names apart.
for (const way of ['its details', 'its pay']) {
  test(`a job that is gone when somebody applies for it from ${way} leaves the list`, async ({
    page,
    platform,
  }) => {
    platform.expectErrors(/404 .*jobs/);
    const [job] = keepThreeJobs(platform.world);
    const search = await searchAsNurse(page);
    const details = await JobDetails.openFrom(search, { page, job });
    if (way === 'its pay') {
      const pay = new PayDetails(page);
      await details.button('Customize Pay').click();
      await pay.housing.getByText('Company Provided').click();
      await pay.button('Apply').click();
      await page.getByRole('button', { name: 'Proceed' }).click();
    } else {
      await details.learnMore();
    }
    await expect(details.answers.getByRole('radio', { name: 'Evening' })).toBeChecked();
    // Removes the first job in the world, which is the one applied for. It happens after the
    // answers are there, so the submission is the first to find it missing.
    platform.world.jobs.splice(0, 1);
    await details.submit();
    await expect(page.getByText('There is no such job.')).toBeVisible();
    await expect(details.sheet).toBeHidden();
    // The list drops the missing job by itself: two of three remain.
    await expect(search.jobs).toHaveCount(2);
  });
}

test('a visitor signs in on the way and goes on with the same job', async ({ page, platform }) => {
  // The phone has to be in place before the page loads, since the offer of the fingerprint after
  // signing in depends on it.
  await playPhone(page, { platform: 'android' });
  const [job] = keepThreeJobs(platform.world);
  const search = await JobSearch.open(page);
  await expect(search.results).toHaveText('3 Results');
  const details = await JobDetails.openFrom(search, { page, job });
  await details.learnMore();
  await checkAccessibility(page);
  await page.locator('app-apply-popup').getByRole('button', { name: 'Login' }).click();
  const login = new LoginScreen(page);
  await login.signIn(nurse);
  // One question after the other.
  await expect(details.sheet.getByText('% Match')).toBeVisible();
  // The application waits behind this offer. Only when it has been answered do the questions about
  // the job appear.
  await login.fingerprintOffer.getByRole('button', { name: 'Not Now' }).click();
  await expect(details.answers.getByRole('radio', { name: 'Evening' })).toBeChecked();
  await details.answers.getByRole('button', { name: 'Cancel' }).click();
  // Cancelling uncovers what lies beneath the answers, which must be the job chosen before the
  // sign-in.
  await expect(details.sheet.getByText(job.clientName, { exact: true })).toBeVisible();
  await expect(details.button('Learn More')).toBeVisible();
});

test('a new password or a new account on the way to the sign-in leads to the same job', async ({
  page,
  platform,
}) => {
  test.slow();
  const [job] = keepThreeJobs(platform.world);
  const details = new JobDetails(page);
  // Brings a visitor from the search to the sign-in with a job in mind. It is used twice, for the
  // password and for the new account.
  const wantJob = async () => {
    await JobDetails.openFrom(await JobSearch.open(page), { page, job });
    await details.learnMore();
    await page.locator('app-apply-popup').getByRole('button', { name: 'Login' }).click();
  };
  await wantJob();
  // The phone may end the app while somebody looks up a password, or reads the mail with the code.
  const forgotten = page.getByRole('button', { name: 'Forgot Password?' });
  await expect(forgotten).toBeVisible();
  await page.reload();
  await forgotten.click();
  const reset = new ForgotPasswordScreen(page, platform);
  await reset.askForCode(nurse);
  // Whoever opens the app anew in a shared browser begins with an address of their own.
  const anew = await page.context().newPage();
  // A second page in the same context shares the local storage but has a session storage of its
  // own. The address entered on the first page must not be fixed here.
  await anew.goto('/forgot-password');
  await expect(new ForgotPasswordScreen(anew, platform).email).toBeEditable();
  await anew.close();
  // Reloaded between asking for the code and entering it. The step, the address and the wanted job
  // all have to survive.
  await page.reload();
  await reset.proveAddress();
  await reset.choose('Sunrise12');
  // The answers are open without another sign-in or search, so the new password has led straight
  // back into the application.
  await details.answers.getByRole('button', { name: 'Cancel' }).click();
  await expect(details.sheet.getByText(job.clientName, { exact: true })).toBeVisible();

  // Makes a visitor of the nurse again, who would otherwise not be asked to sign in.
  await page.evaluate(() => localStorage.clear());
  await wantJob();
  const signUp = page.locator('app-login').getByRole('button', { name: 'Sign Up' });
  await signUp.click();
  // Going back to the sign-in and forward again must not lose the job on the way.
  await page.locator('app-register').getByRole('button', { name: 'Back' }).click();
  await signUp.click();
  const registration = new RegistrationScreen(page, platform);
  await registration.introduce({ source: 'Web Search' });
  await registration.tap('Next');
  await registration.describeCareer();
  // The same interruption in the middle of the registration: it has to go on at the password with
  // what was entered before.
  await page.reload();
  await registration.tap('Create Password');
  await registration.choosePassword();
  await registration.tap('Done');
  await details.answers.getByRole('button', { name: 'Cancel' }).click();
  await expect(details.sheet.getByText(job.clientName, { exact: true })).toBeVisible();
});

test('who lives near a travel job is told what that means there', async ({ page, platform }) => {
  test.slow();
  const [strict, open] = keepThreeJobs(platform.world);
  // A radius of 5000 miles makes her home near even for jobs in other states. The two jobs then
  // differ in whether they accept somebody local.
  Object.assign(strict, { noOfMiles: 5000, acceptsLocalCandidate: false });
  Object.assign(open, { noOfMiles: 5000, acceptsLocalCandidate: true });
  const search = await searchAsNurse(page);
  let details = await JobDetails.openFrom(search, { page, job: strict });
  await details.button('Learn More').click();
  await expect(page.getByText('Travel Distance Alert')).toBeVisible();
  await page.getByRole('button', { name: 'Okay' }).click();
  // This job takes nobody from nearby, so the alert leaves no way to apply and the job closes with
  // it.
  await expect(details.sheet).toBeHidden();

  details = await JobDetails.openFrom(search, { page, job: open });
  const general = new GeneralInformation(page);
  const cancel = general.form.getByRole('button', { name: 'Cancel' });
  await details.button('Learn More').click();
  await page.getByRole('button', { name: 'Update Permanent address' }).click();
  // The form has to open at the address in question and not at its top.
  await expect(general.choice('Tax Home City')).toBeInViewport();
  await cancel.click();
  // Asked again, because the form was cancelled and her address is the same as before.
  await details.button('Learn More').click();
  await expect(page.getByText('This job is Local to you!')).toBeVisible();
  await checkAccessibility(page);
  // Here being local is a warning and no obstacle: after two confirmations the answers open as
  // usual.
  await page.getByRole('button', { name: 'Apply Anyway' }).click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  await expect(details.answers).toBeVisible();
});
