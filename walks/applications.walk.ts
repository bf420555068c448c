import type { Page, Route } from '@playwright/test';
import { ApplicationsScreen, OfferSheet } from './screens/applications.ts';
import { CandidateHome } from './screens/candidate-home.ts';
import { LoginScreen, signInOnPhone } from './screens/login.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { Shell } from './screens/shell.ts';
import {
  checkAccessibility,
  endApp,
  expect,
  hold,
  loseNetwork,
  settle,
  test,
  type WalkPlatform,
  withdraw,
} from './walk.ts';

const nurse = 'travel@carrowmede.test';
/** An offer that is accepted by signing its contract, and one with more to sign. */
const contract = { clientName: 'Northfield Medical Center', jobSubmittalId: 8002 };
const papers = { clientName: 'Peach Hollow Medical Center', jobSubmittalId: 8004 };

function submittal(platform: WalkPlatform, { jobSubmittalId }: { jobSubmittalId: number }) {
  const { submittals = [] } = platform.world.candidateNamed(nurse) ?? {};
  return submittals.find((each) => each.jobSubmittalId === jobSubmittalId);
}

async function signIn(page: Page, email = nurse): Promise<void> {
  await (await LoginScreen.open(page)).signIn(email);
  await expect(page).toHaveURL(/dashboard/);
}

test('a tapped notification shows the offer, which is accepted once its contract is signed', async ({
  page,
  platform,
}) => {
  test.slow();
  const phone = await signInOnPhone(page, nurse);

  const data = { category: 'SUBMITTALS', subCategory: 'OFFERED', jobTypeId: 'TRAVEL' };
  const ids = { jobId: '9147', jobSubmittalId: '8002', offeringId: 'NURSING' };
  const tap = { actionId: 'tap', notification: { id: '1', data: { ...data, ...ids } } };
  await phone.emit('PushNotifications.pushNotificationActionPerformed', tap);
  const list = new ApplicationsScreen(page);
  await expect(list.filter).toContainText('Offered');
  const offer = new OfferSheet(page);
  await expect(offer.element.getByText(contract.clientName)).toBeVisible();

  await offer.button('Review & Sign Contract').click();
  await expect.poll(() => phone.opened.length).toBe(1);
  await page.request.post(phone.opened[0] ?? '');
  await phone.emit('Browser.browserFinished');
  await offer.acknowledge('Congratulations!');
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  expect(submittal(platform, contract)?.lastAction).toBe('OFFER_ACCEPTED');
  const booked = new CandidateHome(page).assignments.filter({ hasText: contract.clientName });
  await expect(booked).toContainText('Begins in');
});

test('a contract that was signed while the phone ended the app is accepted at the next start', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/502 POST .*status/);
  const phone = await signInOnPhone(page, nurse);
  const offer = await (await ApplicationsScreen.open(page)).openOffer(contract.clientName);
  await offer.button('Review & Sign Contract').click();
  await expect.poll(() => phone.opened.length).toBe(1);
  await page.goto('about:blank');

  await page.goto('/user/dashboard');
  await expect.poll(() => platform.count(/GET .*submittals\/8002/)).toBeGreaterThan(1);
  expect(submittal(platform, contract)?.lastAction).toBeUndefined();
  // The signing page tells the platform a while later.
  platform.disturb.refuseNext(/submittals\/8002\/status/, 502);
  const failed = page.waitForResponse((response) => response.status() === 502);
  await page.request.post(phone.opened[0] ?? '');
  await failed;
  await settle(page);
  // Coming back to the open app is a visit, too.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await offer.acknowledge('Congratulations!');
  expect(submittal(platform, contract)?.lastAction).toBe('OFFER_ACCEPTED');
  const booked = new CandidateHome(page).assignments.filter({ hasText: contract.clientName });
  await expect(booked).toContainText('Begins in');
  await ApplicationsScreen.open(page);
  expect(platform.count(/POST .*submittals\/8002\/status/)).toBe(2);
});

test('the last of several documents, signed as the phone ended the app, accepts the offer', async ({
  page,
  platform,
}) => {
  test.slow();
  const phone = await signInOnPhone(page, nurse);
  const offer = await (await ApplicationsScreen.open(page)).openOffer(papers.clientName);
  await offer.button('Review & Sign Contract').click();
  const sign = async (name: string) => {
    const { length } = phone.opened;
    await offer.document(name).click();
    await expect.poll(() => phone.opened.length).toBe(length + 1);
    await page.request.post(phone.opened[length] ?? '');
  };
  await sign('Assignment Contract');
  await phone.emit('Browser.browserFinished');
  await expect(offer.document('Assignment Contract')).toBeDisabled();
  await sign('Confidentiality Agreement');
  await page.goto('about:blank');

  await page.goto('/user/dashboard');
  await offer.acknowledge('Congratulations!');
  expect(submittal(platform, papers)?.lastAction).toBe('OFFER_ACCEPTED');
});

test('a declined offer leaves the list, and a refused answer keeps reason and text', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/(500|401) POST .*status/);
  await signIn(page);
  const list = await ApplicationsScreen.open(page);
  let offer = await list.openOffer(contract.clientName);
  await checkAccessibility(page);
  await offer.button('I Decline').click();
  const submit = offer.answer.getByRole('button', { name: 'Submit' });
  await expect(submit).toBeDisabled();
  await offer.answer.getByRole('radio', { name: 'Other', exact: true }).click();
  await expect(submit).toBeDisabled();
  const text = offer.answer.getByRole('textbox');
  await text.fill(' mother needs me at home');
  await text.press('Home');
  await text.pressSequentially('my');
  await checkAccessibility(page);
  await endApp(page);
  await (await ApplicationsScreen.open(page)).openOffer(contract.clientName);
  await offer.button('I Decline').click();
  await expect(text).toHaveValue('My mother needs me at home');
  platform.disturb.refuseNext(/submittals\/8002\/status/, 500, 'error', 'Please try again.');
  await submit.click();
  await expect(page.getByText('Please try again.')).toBeVisible();
  await expect(text).toHaveValue('My mother needs me at home');
  await submit.click();
  await expect(page.getByText('Please try again.')).toBeHidden();
  await offer.acknowledge('We are sorry to hear that.');
  await expect(page).toHaveURL(/dashboard/);
  expect(submittal(platform, contract)).toMatchObject({
    lastAction: 'OFFER_DECLINED',
    noteType: 'OTHER',
    note: 'My mother needs me at home',
  });
  expect(platform.count(/POST .*submittals\/8002\/status/)).toBe(2);

  await ApplicationsScreen.open(page);
  offer = await list.openOffer(papers.clientName);
  await expect(list.card(contract.clientName)).toHaveCount(0);
  // Both sheets go, and their way out doesn't take along why.
  platform.disturb.refuseNext(/submittals\/8004\/status/, 401, 'invalid_token');
  await offer.button('I Decline').click();
  await offer.answer.getByRole('radio', { name: 'Pay is not adequate' }).click();
  await submit.click();
  await expect(page).toHaveURL(/home$/);
  await expect(page.getByText('Your session has ended.')).toBeInViewport();
  await expect(page.locator('ion-toast')).toHaveCount(1);

  await signIn(page);
  await ApplicationsScreen.open(page);
  offer = await list.openOffer(papers.clientName);
  await offer.button('I Decline').click();
  await expect(offer.answer.getByRole('radio', { name: 'Pay is not adequate' })).toBeChecked();
  await submit.click();
  await offer.acknowledge('Let’s check out some new jobs');
  await expect(page).toHaveURL(/suggestion/);
  expect(submittal(platform, papers)).toMatchObject({
    noteType: 'NEED_MORE_MONEY',
    note: 'Pay is not adequate',
  });
});

test('an offer that was answered on another device shows that answer, and keeps it', async ({
  browser,
  page,
  platform,
}) => {
  test.slow();
  const desk = await (await browser.newContext({ baseURL: platform.url })).newPage();
  for (const each of [page, desk]) await signIn(each);
  const openOn = async (device: Page, { clientName }: { clientName: string }) =>
    (await ApplicationsScreen.open(device)).openOffer(clientName);

  let offer = await openOn(page, contract);
  await expect(offer.button('I Decline')).toBeVisible();
  let elsewhere = await openOn(desk, contract);
  await elsewhere.look(elsewhere.button('Review & Sign Contract'), { sign: true });
  await elsewhere.acknowledge('Congratulations!');
  await offer.button('I Decline').click();
  await expect(offer.element.getByText('Offer Accepted:')).toBeVisible();
  await expect(offer.button('I Decline')).toBeDisabled();
  await expect(offer.answer).toHaveCount(0);

  // Also while the words for it are being typed.
  offer = await openOn(page, papers);
  await offer.button('Add Conditions').click();
  await offer.answer.getByRole('textbox').fill('No nights');
  elsewhere = await openOn(desk, papers);
  await elsewhere.button('I Decline').click();
  await elsewhere.answer.getByRole('radio', { name: 'Taking much needed time off' }).click();
  await elsewhere.answer.getByRole('button', { name: 'Submit' }).click();
  await elsewhere.acknowledge('We are sorry to hear that.');
  await offer.answer.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('You have answered this offer already.')).toBeVisible();
  expect(submittal(platform, papers)?.lastAction).toBe('OFFER_DECLINED');
  expect(platform.count(/POST .*submittals\/\d+\/status/)).toBe(2);
});

test('an offer with several documents is accepted once all of them are signed', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/500 GET .*onboardingdocument|502 POST .*status/);
  await signIn(page);
  const list = await ApplicationsScreen.open(page);
  const offer = await list.openOffer(papers.clientName);
  const back = offer.documents.getByRole('button', { name: 'Back', exact: true });

  // Whose list of documents didn't come has signed nothing.
  platform.disturb.refuseNext(/GET .*onboardingdocument/, 500);
  await offer.button('Review & Sign Contract').click();
  await expect(offer.documents.getByText('Your documents didn’t load')).toBeVisible();
  await back.click();
  await offer.acknowledge('there are still a few forms to sign', 'Okay');

  // Nor has who goes back because there is none.
  const asItIs = platform.disturb.rewrite;
  platform.disturb.rewrite = (answer, call) =>
    /GET .*onboardingdocument/.test(call) ? {} : answer;
  await offer.button('Review & Sign Contract').click();
  await offer.documents.getByRole('button', { name: 'I Accept' }).waitFor();
  await back.click();
  await expect(offer.documents).toHaveCount(0);
  platform.disturb.rewrite = asItIs;

  await offer.button('Review & Sign Contract').click();
  await offer.look(offer.document('Assignment Contract'), { sign: false });
  await page.getByRole('button', { name: 'I didn’t sign' }).click();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await offer.look(offer.document('Assignment Contract'), { sign: true });
  expect(platform.count(/POST .*sertifi\/(rider|vask)/)).toBe(1);
  await expect(offer.document('Assignment Contract')).toBeDisabled();
  await checkAccessibility(page);
  await back.click();
  await offer.acknowledge('there are still a few forms to sign', 'Okay');
  expect(platform.count(/POST .*submittals\/8004\/status/)).toBe(0);

  // Nobody signs again when the answer doesn't arrive. The phone's own button accepts nothing.
  platform.disturb.refuseNext(/POST .*submittals\/8004\/status/, 502);
  await offer.button('Review & Sign Contract').click();
  await offer.look(offer.document('Confidentiality Agreement'), { sign: true });
  await expect(page.getByText('Refused.')).toBeVisible();
  await offer.button('Review & Sign Contract').click();
  await offer.documents.getByRole('button', { name: 'I Accept' }).waitFor();
  await page.goBack();
  await expect(offer.documents).toHaveCount(0);
  expect(platform.count(/POST .*submittals\/8004\/status/)).toBe(1);
  await offer.button('Review & Sign Contract').click();
  await offer.documents.getByRole('button', { name: 'I Accept' }).click();
  await offer.acknowledge('Congratulations!');
  await expect(offer.element.getByText('Offer Accepted:')).toBeVisible();
  await expect(offer.button('Review & Sign Contract')).toBeDisabled();
  expect(platform.count(/POST .*submittals\/8004\/status/)).toBe(2);
});

test('an offer whose contract was only read stays open', async ({ page, platform }) => {
  test.slow();
  await signIn(page);
  const list = await ApplicationsScreen.open(page);
  const offer = await list.openOffer(contract.clientName);
  await offer.look(offer.button('Review & Sign Contract'), { sign: false });
  await offer.acknowledge('Oops, your Signature is Missing!');
  expect(submittal(platform, contract)?.lastAction).toBeUndefined();

  // A signature that is only late isn't asked for twice, and accepts the offer though its sheet is left.
  await offer.look(offer.button('Review & Sign Contract'), { sign: false });
  expect(platform.count(/POST .*sertifi\/rider/)).toBe(1);
  // Whoever has read enough can say no at once.
  await offer.button('I Decline').click();
  await offer.answer.getByRole('button', { name: 'Cancel' }).click();
  await offer.button('Back').click();
  for (const signature of platform.world.signatures.values()) signature.signed = true;
  await offer.acknowledge('Congratulations!');
  expect(submittal(platform, contract)?.lastAction).toBe('OFFER_ACCEPTED');
});

test('a list that comes slowly or not at all forgets no choice', async ({ page, platform }) => {
  platform.expectErrors(/502/);
  await signIn(page);
  const list = new ApplicationsScreen(page);
  await page.route(/applicationjobtypes/, (route) => route.fulfill({ status: 502 }));
  await page.getByRole('button', { name: 'Outstanding Offers' }).click();
  await page.getByRole('button', { name: 'Try again' }).waitFor();
  await page.unroute(/applicationjobtypes/);
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(list.filter).toContainText('Offered');
  await expect(list.cards).toHaveCount(2);

  const menu = page.getByRole('navigation', { name: 'Main' });
  await menu.getByRole('button', { name: 'Home' }).click();
  await expect(page).toHaveURL(/dashboard/);
  let answer = await hold(page, /\/api\//);
  await menu.getByRole('button', { name: 'Applications' }).click();
  await list.tab('Local').click();
  answer();
  await expect(list.card('Mission Vale Medical Center')).toBeVisible();
  await expect(list.tab('Local')).toHaveAttribute('aria-pressed', 'true');

  // Who goes back while a job is loading doesn't get it above the other page.
  await settle(page);
  answer = await hold(page, /\/api\//);
  await list.card('Mission Vale Medical Center').getByRole('heading').getByRole('button').click();
  await page.goBack();
  await expect(page).toHaveURL(/dashboard/);
  answer();
  await settle(page);
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('a card whose record lacks its id tells that it can’t be opened', async ({
  page,
  platform,
}) => {
  platform.disturb.rewrite = (answer, call) =>
    /applications$|assignments\/all$/.test(call)
      ? (JSON.parse(JSON.stringify(answer).replaceAll('"jobId"', '"id"')) as unknown)
      : answer;
  await signIn(page);
  const list = await ApplicationsScreen.open(page);
  const told = page.locator('ion-toast').getByText('please try again');
  await list.card('Platte Landing Medical Center').getByRole('heading').getByRole('button').click();
  await expect(told).toBeVisible();
  await page.goto('/user/assignments');
  await page.getByRole('button', { name: 'Details' }).click();
  await expect(told).toBeVisible();
});

test('who withdraws from a facility in a lift hears that nobody knows, and sees it gone at the next try', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/preferredClients/, /ERR_/);
  await signIn(page, 'perdiem@carrowmede.test');
  const list = await ApplicationsScreen.open(page);
  await list.show('Applied');
  const facility = list.facilities.filter({ hasText: 'Cedar Ridge' });
  await facility.getByRole('heading').getByRole('button').click();
  await page.route(/preferredClients/, loseNetwork, { times: 1 });
  const withdraw = page.getByRole('button', { name: 'Withdraw' });
  const yes = page.getByRole('alertdialog').getByRole('button', { name: 'Yes' });
  await withdraw.click();
  await yes.click();
  await page.getByRole('button', { name: 'Okay' }).click();
  await expect(page.getByText('can’t tell whether this has arrived').first()).toBeVisible();
  await page.context().setOffline(false);
  await withdraw.click();
  await yes.click();
  await expect(list.facilities).toHaveCount(2);
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('an application that was withdrawn without an answer is gone once the nurse goes back', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/retract/, /ERR_/);
  const phone = await signInOnPhone(page, nurse);
  await new Shell(page).openTab('Applications');
  const card = new ApplicationsScreen(page).card('Wasatch Gate Hospital');
  await card.getByRole('heading').getByRole('button').click();
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    platform.disturb.connectionLost = true;
    await route.abort('connectionreset');
  };
  await page.route(/retract/, loseAnswer, { times: 1 });
  await page.getByRole('button', { name: 'Withdraw' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  const words = page.getByText('can’t tell whether this has arrived').first();
  await expect(words).toBeVisible();
  // As long as it takes to read them: what has just come up stays.
  await page.waitForTimeout(1000);
  platform.disturb.connectionLost = false;
  await phone.goBack();
  await expect(words).toBeHidden();
  await expect(card).toHaveCount(0);
});

test('a per-diem nurse comes back from open shifts to the same facilities', async ({ page }) => {
  test.slow();
  await signIn(page, 'perdiem@carrowmede.test');
  const list = await ApplicationsScreen.open(page);
  await expect(list.facilities.first()).toBeVisible();
  await checkAccessibility(page);
  const all = await list.facilities.count();
  await list.show('Cleared');
  await expect.poll(() => list.facilities.count()).toBeLessThan(all);
  await expect(list.facilities.filter({ hasNotText: '100%' })).toHaveCount(0);
  const facility = list.facilities.filter({ hasText: '100%' }).first();
  // Each has such a button.
  await expect(facility).toHaveAccessibleName(/^Registered Nurse.+, \w+/);
  await facility.getByRole('button', { name: 'Compliance file' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Back', exact: true }).click();
  await facility.getByRole('heading').getByRole('button').click();
  await expect(page).toHaveURL(/\/user\/per-diem/);
  const schedule = new ScheduleScreen(page);
  await expect(schedule.element.getByRole('switch', { name: 'Open Shifts' })).toBeChecked();
  await expect(schedule.button('Facility (1)')).toBeVisible();
  await page
    .locator('.ion-page:not(.ion-page-hidden)')
    .getByRole('button', { name: 'Back', exact: true })
    .last()
    .click();
  await expect(list.filter).toContainText('Cleared');
  await expect(facility).toBeVisible();
  await expect(list.facilities.filter({ hasNotText: '100%' })).toHaveCount(0);

  // The menu leads to the list also while it is shown.
  await list.show('Applied');
  await expect(facility).toHaveCount(0);
  await new Shell(page).choose('Per Diem', 'Approved Shifts');
  await expect(list.filter).toContainText('Cleared');
  await expect(facility).toBeVisible();

  // So does the tab to the schedule, from a page whose address begins like its own.
  await page.goto('/user/per-diem/candidate-profile');
  await new Shell(page).openTab('Per Diem');
  await expect(page).toHaveURL(/\/user\/per-diem$/);
});

test('a notification changes the list that is shown already', async ({ page, platform }) => {
  test.slow();
  const phone = await signInOnPhone(page, nurse);
  await new Shell(page).openTab('Applications');
  const list = new ApplicationsScreen(page);
  await expect(list.cards.first()).toBeVisible();
  const follow = (data: object) =>
    phone.emit('PushNotifications.pushNotificationActionPerformed', {
      actionId: 'tap',
      notification: { id: '1', data },
    });

  const cards = await list.cards.count();
  const { submittals = [] } = platform.world.candidateNamed(nurse) ?? {};
  const known = submittal(platform, contract);
  if (known) submittals.push({ ...known, jobSubmittalId: 8999 });
  await follow({ category: 'AUTO_SUBMIT_JOB_APPLICATIONS' });
  await expect(list.cards).toHaveCount(cards + 1);

  const offer = { category: 'SUBMITTALS', subCategory: 'OFFERED' };
  await follow({ ...offer, jobTypeId: 'LOCAL' });
  await expect(list.tab('Local')).toHaveAttribute('aria-pressed', 'true');
  await expect(list.filter).toContainText('Offered');
  await follow(offer);
  await expect(list.tab('Travel')).toHaveAttribute('aria-pressed', 'true');
  await expect(list.filter).toContainText('Offered');
});

test('a nurse tells of an interview, and picks the application that she likes best', async ({
  page,
  platform,
}) => {
  test.slow();
  platform.expectErrors(/500 POST .*topchoice/);
  await signIn(page);
  const list = await ApplicationsScreen.open(page);
  await list.show('Submitted');
  const first = list.card('Platte Landing Medical Center');
  const second = list.card('Sawtooth Community Hospital');
  const choice = { name: 'Top Choice' };
  await expect(second.getByRole('checkbox', choice)).toBeChecked();
  platform.disturb.refuseNext(/topchoice/, 500);
  await first.getByRole('checkbox', choice).click();
  await expect(second.getByRole('checkbox', choice)).toBeChecked();
  await expect(first.getByRole('checkbox', choice)).not.toBeChecked();
  await first.getByRole('checkbox', choice).click();
  await expect(first.getByRole('checkbox', choice)).toBeChecked();
  await expect(second.getByRole('checkbox', choice)).not.toBeChecked();

  const interviewed = first.getByRole('switch');
  await expect(interviewed).not.toBeChecked();
  await interviewed.click();
  const sheet = page.locator('app-interview-feedback-v4');
  await checkAccessibility(page);
  // The phone ends the app over her notes.
  await sheet.getByRole('textbox').fill('Kind people');
  await endApp(page);
  await page.goto('/user/submittals');
  await interviewed.click();
  await expect(sheet.getByRole('textbox')).toHaveValue('Kind people');
  const reason = new OfferSheet(page);
  await sheet.getByRole('radio', { name: 'No', exact: true }).click();
  await reason.answer.getByRole('button', { name: 'Cancel' }).click();
  await expect(reason.answer).toHaveCount(0);
  await sheet.getByRole('textbox').click();
  await expect(sheet.getByText('This field is required.')).toBeHidden();
  await sheet.getByRole('radio', { name: 'Yes, with conditions' }).click();
  await reason.answer.getByRole('textbox').fill('Nights only ');
  await page.goBack();
  await page.getByRole('button', { name: 'Stay' }).click();
  await reason.answer.getByRole('button', { name: 'Submit' }).click();
  await reason.acknowledge('submitted successfully', 'OK');
  await expect(interviewed).toBeChecked();
  await expect(first.getByRole('checkbox', choice)).toBeChecked();
  expect(submittal(platform, { jobSubmittalId: 8003 })?.interview).toEqual({
    feedback: 'Kind people',
    action: 'YES_WITH_CONDITION',
    note: 'Nights only',
  });
});

test('an agency that asks for no reasons hears whether the nurse would take the job', async ({
  page,
  platform,
}) => {
  platform.expectErrors(/500 POST .*interview/);
  withdraw(platform, 'I_INTERVIEWED_FUNCTIONALITY');
  await signIn(page);
  const list = await ApplicationsScreen.open(page);
  const interviewed = list.card('Platte Landing Medical Center').getByRole('switch');
  await interviewed.click();
  const sheet = page.locator('app-interview-feedback');
  const submit = sheet.getByRole('button', { name: 'Submit' });
  await expect(submit).toBeDisabled();
  const no = sheet.getByRole('radio', { name: 'No' });
  await no.click();
  // A second tap doesn't take the answer back.
  await no.click();
  await expect(no).toBeChecked();
  await checkAccessibility(page);
  platform.disturb.refuseNext(/interview/, 500);
  // An impatient way back, while the answer is sent, doesn't close the sheet that waits for it.
  await page.route(
    /interview\?/,
    async (route) => {
      await page.locator('ion-loading').waitFor();
      await page.goBack();
      await settle(page, { held: /interview\?/ });
      await route.continue();
    },
    { times: 1 },
  );
  await submit.click();
  await expect(page.getByText('Refused.')).toBeVisible();
  await sheet.getByRole('textbox').fill('Too far from home');
  await expect(sheet.getByText('583 characters remaining')).toBeVisible();
  await submit.click();
  await new OfferSheet(page).acknowledge('submitted successfully', 'OK');
  await expect(interviewed).toBeChecked();
  const { interview } = submittal(platform, { jobSubmittalId: 8003 }) ?? {};
  expect(interview).toEqual({ note: 'Too far from home', willAccept: false });
});
