import { samplePassword } from '../sandbox/data/candidates.ts';
import { unfriendliest, withoutNulls } from '../sandbox/reply-forms.ts';
import settings from '../sandbox/settings.json' with { type: 'json' };
import type { TokenResponse } from '../src/app/core/session/session-records.ts';
import { ApplicationsScreen } from './screens/applications.ts';
import { CandidateHome } from './screens/candidate-home.ts';
import { GeneralInformation } from './screens/general-information.ts';
import { JobDetails } from './screens/job-details.ts';
import { JobSearch } from './screens/job-search.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { TimecardList } from './screens/timecards.ts';
import { expect, settle, test } from './walk.ts';

const params = { platform: 'ionic', version: 'ionic', cacheBuster: '1' };

test('an expired session goes on after a refresh, once for each refresh token', async ({
  platform,
  request,
}) => {
  const grant = async (form: Record<string, string>) => {
    const headers = { Authorization: `Basic ${settings.oauthClient}` };
    const organizationCode = platform.world.agency.organization.code;
    const reply = await request.post('/auth/oauth2/token', {
      params,
      headers,
      form: { organizationCode, ...form },
    });
    return (await reply.json()) as TokenResponse;
  };
  const whoAmI = async (token: string) => {
    const headers = { Authorization: `Bearer ${token}` };
    const reply = await request.get('/api/orviamobile-api/v2/users/user/info', { params, headers });
    return (await reply.json()) as object;
  };

  const username = 'travel@carrowmede.test';
  const wrong = await grant({ grant_type: 'password', username, password: 'wrong' });
  expect(wrong).toMatchObject({ errorCode: 'invalid_grant' });

  const first = await grant({ grant_type: 'password', username, password: samplePassword });
  expect(await whoAmI(first.access_token)).toMatchObject({ firstName: 'Maya' });
  platform.world.expireTokens();
  expect(await whoAmI(first.access_token)).toMatchObject({ errorCode: 'token_expired' });

  const { refresh_token = '', tokenVerifier = '' } = first;
  const renewal = { grant_type: 'refresh_token', refresh_token, tokenVerifier };
  const second = await grant(renewal);
  expect(await whoAmI(second.access_token)).toMatchObject({ firstName: 'Maya' });
  expect(await grant(renewal)).toMatchObject({ errorCode: 'invalid_token' });
});

for (const [who, ...screens] of [
  [
    ...['travel', 'dashboard', 'job', 'submittals', 'assignments', 'compliance-landing'],
    ...['timesheet', 'candidate-profile/personalInformation'],
  ],
  [
    ...['perdiem', 'dashboard', 'per-diem', 'set-availability', 'per-diem-facilities'],
    ...['notifications', 'candidate-profile/build-resume/employmentHistory'],
  ],
] as const) {
  test(`the main screens of ${who} read the same, whatever form old services give their answers`, async ({
    page,
    platform,
  }) => {
    // Each screen is loaded twice.
    test.slow();
    await CandidateHome.open(page, who);
    const read = async () => {
      const shown = page.locator('.ion-page:not(.ion-page-hidden, .ion-page-invisible)').last();
      await expect(shown.locator('.app-skeleton')).toHaveCount(0);
      return shown.innerText();
    };
    const { rewrite } = platform.disturb;
    for (const screen of screens) {
      platform.disturb.rewrite = rewrite;
      await page.goto(`/user/${screen}`);
      await settle(page);
      const usual = await read();
      platform.disturb.rewrite = unfriendliest;
      await page.reload();
      await expect.poll(read, screen).toBe(usual);
    }
  });
}

test('with such answers a nurse saves her profile, applies, declines an offer and hands in her hours', async ({
  page,
  platform,
}) => {
  test.slow();
  const { world } = platform;
  const nurse = world.candidateNamed('travel@carrowmede.test');
  const job = world.jobs.find((each) => each.jobId === 9028);
  if (!nurse || !job) throw new Error('The sample has changed.');
  world.jobs.splice(0, Infinity, job, ...world.jobs.filter(({ jobId }) => jobId === 9147));
  const before = nurse.generalInformation;
  platform.disturb.rewrite = unfriendliest;
  await CandidateHome.open(page, 'travel');

  const general = await GeneralInformation.open(page);
  await general.text('Phone Number').fill('5550100177');
  await general.saveAndLeave();
  const contact = { ...before.candidateContactDetails, phone: '(555) 010-0177' };
  // The years of experience are counted from the resume.
  const others = { yearOfExpPrimaryProf: null, candidateContactDetails: contact };
  const expected = withoutNulls({ ...before, ...others }) as Record<string, unknown>;
  expect(nurse.generalInformation).toMatchObject(expected);

  const search = await JobSearch.open(page, '/user/job');
  const details = await JobDetails.openFrom(search, { page, job });
  await details.learnMore();
  await details.submit();
  await expect(page.getByText('Your application is in!')).toBeVisible();
  expect(nurse.submittals.at(-1)).toMatchObject({ jobId: job.jobId });

  const applications = await ApplicationsScreen.open(page);
  const offer = await applications.openOffer('Northfield Medical Center');
  await offer.button('I Decline').click();
  await offer.answer.getByRole('radio', { name: 'Pay is not adequate' }).click();
  await offer.answer.getByRole('button', { name: 'Submit' }).click();
  await offer.acknowledge('Let’s check out some new jobs');
  const declined = nurse.submittals.find(({ jobSubmittalId }) => jobSubmittalId === 8002);
  expect(declined).toMatchObject({ lastAction: 'OFFER_DECLINED', noteType: 'NEED_MORE_MONEY' });

  await page.goto('/user/timesheet');
  const timecard = await new TimecardList(page).open(0);
  await timecard.day(/^Mon/).click();
  await timecard.enterShift('19:00', '07:30', '00:30', '01:00');
  await timecard.tap('Save Progress');
  await expect(timecard.total('Regular')).toHaveText('12.00');
  await timecard.tap('Finalize & Submit');
  await timecard.answer('Yes, Finalize');
  await timecard.certify('Finalize & Submit');
  await expect(page.getByText('finalized and submitted for review')).toBeVisible();
  const submitted = world.timecards.filter(({ status }) => status === 'SUBMITTED');
  const hours = { timeIn: '19:00', timeOut: '07:30', totalHours: 12 };
  expect(submitted.flatMap(({ entries }) => entries)).toContainEqual(
    expect.objectContaining(hours),
  );
});

test('with such answers a per-diem nurse accepts an offered shift and asks for an open one', async ({
  page,
  platform,
}) => {
  test.slow();
  const statusOf = (orderId: number) =>
    platform.world.shifts.find((each) => each.orderId === orderId)?.candidates.get(1002)?.status;
  platform.disturb.rewrite = unfriendliest;
  const schedule = await ScheduleScreen.open(page);
  await schedule.acceptOffer(1);
  expect(statusOf(6020)).toBe('CONFIRMED');
  await expect(schedule.button('Cancel Shift')).toBeVisible();
  await schedule.tap('Back');

  await schedule.backToMonth();
  await schedule.showOpenShifts();
  await schedule.openDay(11);
  await schedule.request();
  await schedule.write('Initials', 'JLE');
  await schedule.tap('I Accept');
  await schedule.answer('This shift has been requested.', 'Okay');
  await expect(schedule.card('Requested')).toHaveCount(1);
  await expect(schedule.list.getByText('Unavailable')).toHaveCount(0);
  expect(statusOf(6033)).toBe('CANDIDATE_CONFIRMED');
});
