/*
 * Loses the reply to a request that changes something, lets the user send again, and checks that
 * the platform ends up with one result. The table of errands drives it: each entry walks to the
 * point just before sending and returns closures for sending, changing and checking. The first
 * loop plays an entry through loss, change and repeat, then counts the writes the platform
 * recorded. The second loop reuses some entries, but throws the page away after the loss and waits
 * for the follow-up requests once the app is opened again. The closures check both the screen and
 * the world behind the platform, which the entries also prepare.
 */
import type { Page, Route } from '@playwright/test';
import { encode } from 'jpeg-js';
import { ApplicationsScreen, OfferSheet } from './screens/applications.ts';
import { CandidateHome } from './screens/candidate-home.ts';
import { chooseFile } from './screens/choose-file.ts';
import { ComplianceScreen } from './screens/compliance.ts';
import { JobDetails } from './screens/job-details.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { ProfileScreen } from './screens/profile.ts';
import { QuickApplyScreen } from './screens/quick-apply.ts';
import { ScheduleScreen } from './screens/schedule.ts';
import { Shell } from './screens/shell.ts';
import { SkillsScreen } from './screens/skills.ts';
import { TimecardList } from './screens/timecards.ts';
import { tapTwice } from './thumb.ts';
import { expect, hearThatNobodyKnows, loseNetwork, test, type WalkPlatform } from './walk.ts';

/**
 * Looks the candidate up anew at each call. The result may be missing, hence the optional chaining
 * wherever it is used.
 */
const travel = ({ world }: WalkPlatform) => world.candidateNamed('travel@carrowmede.test');

/** Sends something off for the first time, changes it where that can be, and sends it again. */
interface Sending {
  /**
   * Runs a second time unless there is a sendAgain, so it must work from the state that the lost
   * reply and the change leave on the screen.
   */
  readonly send: () => Promise<void>;
  /**
   * Its presence also raises the number of writes expected at the end from one to two, with one
   * exception by name.
   */
  readonly change?: () => Promise<void>;
  /** Without it, the same tap once more. */
  readonly sendAgain?: () => Promise<void>;
  /**
   * Checks the outcome after the repeat. It should tell one result from two, and the last wording
   * from the first.
   */
  readonly done: () => Promise<void>;
}

interface Errand {
  /**
   * Serves twice: it picks the request whose reply gets lost, and it selects the recorded writes
   * to count. The count covers the whole test, so a matching write made while beginning would be
   * counted as well.
   */
  readonly path: RegExp;
  /** The phone takes the lift's dead Wi-Fi for a network. */
  readonly isUnnoticed?: true;
  /**
   * Stops right before the first sending. The route that loses the reply is set up only
   * afterwards, so nothing done here can use it up.
   */
  readonly begin: (page: Page, platform: WalkPlatform) => Promise<Sending>;
}

/**
 * Four bytes are one pixel of red, green, blue and alpha, encoded into a real JPEG.
 */
const { data: buffer } = encode({ data: Buffer.alloc(4), width: 1, height: 1 });
const photo = { name: 'report.jpg', mimeType: 'image/jpeg', buffer };

/** The first missing week of the travel nurse, with a shift that isn't saved yet. */
async function enterHours(page: Page, { world }: WalkPlatform) {
  // Finds the record in the world that the screen shows as the first entry of the list. The two
  // are matched by position only, so a change in the order of the seeded weeks can part them.
  const week = world.timecards.find(
    (each) => each.candidateId === 1001 && each.policy === 'UNSIGNED_AGENCY_TS',
  );
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Timecards');
  const timecard = await new TimecardList(page).open(0);
  await timecard.enterShift('07:00', '19:30', '12:00', '12:30');
  return { week, timecard };
}

/** The first missing week whose report the facility makes. */
async function openReport(page: Page, { world }: WalkPlatform, content?: File) {
  const week = world.timecards.find(
    (each) => each.candidateId === 1001 && each.policy === 'UPLOAD_HOSPITAL_REPORT_VMS_TS',
  );
  // The document is put into the world before signing in, so it is already there when the app asks
  // for the week.
  if (content) week?.documents.push({ id: 1, name: content.name, comment: '', content });
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await new Shell(page).openTab('Timecards');
  return { week, timecard: await new TimecardList(page).open(3) };
}

/**
 * The keys are more than titles: the second loop finds its entries by them, and the count of
 * writes singles one out by name. Rename them in all these places.
 */
const sendings: Readonly<Record<string, Errand>> = {
  'a new record': {
    path: /candidatereferences/,
    begin: async (page, platform) => {
      const quickApply = await QuickApplyScreen.open(page, 'travel');
      const { reference } = quickApply;
      // Taken before anything is added. If the first sending and the repeat each made a record,
      // the list would grow by two and the check for one more would fail.
      const before = travel(platform)?.references.length ?? 0;
      await quickApply.tap('Add Reference');
      await reference.text('First Name').fill('Omar');
      await reference.text('Last Name').fill('Haddad');
      await reference.text('Job Title').fill('Unit Manager');
      await reference.text('Phone Number').fill('5125550199');
      await reference.text('Facility Name').fill('Lakeside General Hospital');
      const add = () => reference.form.getByRole('button', { name: 'Add' }).click();
      return {
        send: add,
        change: () => reference.text('Job Title').fill('Director'),
        done: async () => {
          await quickApply.confirm();
          expect(travel(platform)?.references).toHaveLength(before + 1);
          expect(JSON.stringify(travel(platform)?.references.at(-1))).toContain('Director');
        },
      };
    },
  },
  'the answer to an offer': {
    path: /submittals\/8002\/status/,
    begin: async (page, platform) => {
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await expect(page).toHaveURL(/dashboard/);
      // Keeps the world's own object from before the answer, so that the note can be read from it
      // at the end.
      const [offered] =
        travel(platform)?.submittals.filter((each) => each.jobSubmittalId === 8002) ?? [];
      const job = platform.world.jobs.find(({ jobId }) => jobId === offered?.jobId);
      const offer = await (await ApplicationsScreen.open(page)).openOffer(job?.clientName ?? '');
      await offer.button('I Decline').click();
      await offer.answer.getByRole('radio', { name: 'Other', exact: true }).click();
      await offer.answer.getByRole('textbox').fill('My mother needs me');
      const submit = () => offer.answer.getByRole('button', { name: 'Submit' }).click();
      return {
        send: submit,
        change: () => offer.answer.getByRole('textbox').fill('My mother needs me until May'),
        done: async () => {
          await offer.acknowledge('We are sorry to hear that.');
          expect(offered?.note).toBe('My mother needs me until May');
        },
      };
    },
  },
  'the answer to an extension': {
    path: /extensionrequest/,
    begin: async (page, platform) => {
      const home = await CandidateHome.open(page, 'travel');
      const form = await (await home.openExtension()).answer('No, I am not extending');
      const reason = form.element.getByRole('textbox');
      await form.element.getByText('Other', { exact: true }).click();
      await reason.fill('Moving to the coast');
      return {
        send: () => form.submit.click(),
        change: () => reason.fill('Moving to the coast in May'),
        // Only the repeat goes through the form's own sending step; the first sending is a bare
        // click, as its reply gets lost.
        sendAgain: () => form.send(),
        done: async () => {
          await expect(page).toHaveURL(/suggestion$/);
          // Collects the notes of all assignments, since the check doesn't depend on which of them
          // carries the extension.
          const requests = travel(platform)?.assignments.map(({ extension }) => extension?.note);
          expect(requests).toContain('Moving to the coast in May');
        },
      };
    },
  },
  'a withdrawal': {
    path: /submittals\/8003\/status/,
    begin: async (page) => {
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await expect(page).toHaveURL(/dashboard/);
      const list = await ApplicationsScreen.open(page);
      const card = list.card('Platte Landing Medical Center');
      await card.getByRole('heading').getByRole('button').click();
      await new JobDetails(page).button('Withdraw').click();
      const sheet = new OfferSheet(page);
      await sheet.answer.getByRole('radio', { name: 'Pay is not adequate' }).click();
      // No change is offered here, so the same tap is repeated and a single write is expected.
      return {
        send: () => sheet.answer.getByRole('button', { name: 'Submit' }).click(),
        done: async () => {
          await sheet.acknowledge('Submittal withdrawn successfully!', 'Okay');
          await expect(card).toHaveCount(0);
        },
      };
    },
  },
  'the request for a shift': {
    path: /requestshift/,
    isUnnoticed: true,
    begin: async (page, platform) => {
      const schedule = await ScheduleScreen.open(page);
      await schedule.showOpenShifts();
      await schedule.openDay(11);
      await schedule.request();
      return {
        send: () => schedule.tap('I Accept'),
        done: async () => {
          await schedule.answer('This shift has been requested.', 'Okay');
          await expect(schedule.card('Requested')).toHaveCount(1);
          await expect(schedule.list.getByText('Unavailable')).toHaveCount(0);
          // The deal sheet is a request of its own that follows the shift request. It must go out
          // once, even though the request was tapped twice.
          expect(platform.count(/createdealsheet/)).toBe(1);
        },
      };
    },
  },
  'the cancellation of a shift': {
    path: /cancelOrWithdraw/,
    isUnnoticed: true,
    begin: async (page, platform) => {
      const schedule = await ScheduleScreen.open(page);
      await schedule.openDay(12);
      await schedule.card('Confirmed').getByRole('button').click();
      await schedule.tap('Cancel Shift');
      await schedule.answer('Are you sure you want to cancel this shift?', 'Yes');
      await page.getByRole('combobox', { name: 'Please list your reason for cancelling' }).click();
      await tapTwice(page.getByRole('option', { name: 'Illness' }));
      await schedule.tap('Save');
      await schedule.write('Details', 'I have a fever.');
      return {
        send: () => schedule.tap('Confirm'),
        done: async () => {
          await schedule.answer('call the 24 hour hotline', 'Call');
          await expect(schedule.card('Confirmed')).toHaveCount(0);
          // The follow-up to the cancellation is counted as well, since a repeat could easily set
          // it off a second time.
          expect(platform.count(/autobackfill/)).toBe(1);
        },
      };
    },
  },
  'a timecard': {
    path: /initiateTimecardId/,
    begin: async (page, platform) => {
      const { week, timecard } = await enterHours(page, platform);
      const save = () => timecard.tap('Save Progress');
      return {
        send: save,
        // The shift from 07:00 to 19:30 with half an hour of break makes 12 hours. Starting at
        // 07:15 leaves 11.75, the total that is checked below.
        change: () => timecard.enter({ 'Time In': '07:15' }),
        done: async () => {
          await expect(timecard.total('Regular')).toHaveText('11.75');
          expect(JSON.stringify(week?.entries)).toContain('07:15');
        },
      };
    },
  },
  'the submission of a timecard': {
    path: /details\/\d+/,
    begin: async (page, platform) => {
      const { week, timecard } = await enterHours(page, platform);
      // The hours have to be saved before they can be finalized. That save is the request the
      // entry above deals with, not the one whose reply is lost here.
      await timecard.tap('Save Progress');
      await timecard.tap('Finalize & Submit');
      await timecard.answer('Yes, Finalize');
      return {
        send: () => timecard.certify('Finalize & Submit'),
        change: async () => {
          await timecard.tap('Edit');
          await timecard.enter({ 'Time In': '06:15' });
        },
        // After the edit the nurse saves instead of submitting again. The submission had already
        // arrived, so the edited 06:15 must not replace the 07:00 that was certified.
        sendAgain: () => timecard.tap('Save Progress'),
        // Nobody can change it any more, but the nurse must know what will be paid.
        done: async () => {
          await expect(page.getByText('Submitted before your last change')).toBeVisible();
          expect(week?.status).toBe('SUBMITTED');
          expect(JSON.stringify(week?.entries)).toContain('07:00');
        },
      };
    },
  },
  'a timecard signed on paper': {
    path: /uploadAndSubmit/,
    begin: async (page) => {
      await (await LoginScreen.open(page)).signIn('perdiem@carrowmede.test');
      await new Shell(page).openTab('Timecards');
      const list = new TimecardList(page);
      // Fixes the starting point: five missing weeks before, four afterwards. A submission that
      // counted for two weeks, or for none, would show.
      await expect(list.group('Missing')).toHaveText('5 Missing');
      const timecard = await list.open(2);
      await timecard.enterShift('07:00', '19:30', '12:00', '12:30');
      await timecard.tap('Save Progress');
      await timecard.answer('Okay');
      await timecard.tap('Upload');
      // Waiting starts before the tap that opens the chooser; otherwise the event could pass
      // unheard. It is awaited only after the tap, as awaiting it here would block the test.
      const chooser = page.waitForEvent('filechooser');
      await timecard.certify('Next');
      await (await chooser).setFiles(photo);
      return {
        send: () => timecard.preview.getByRole('button', { name: 'Upload & Submit' }).click(),
        // Who leaves it at that hears that it has arrived, and has nothing signed twice.
        sendAgain: async () => {
          await timecard.preview.getByRole('button', { name: 'Cancel' }).click();
          await timecard.answer('Okay');
        },
        done: () => expect(list.group('Missing')).toHaveText('4 Missing'),
      };
    },
  },
  'the deletion of a timecard’s document': {
    path: /document\/\d+\/delete/,
    begin: async (page, platform) => {
      const content = new File(['Monday'], 'week.txt', { type: 'text/plain' });
      const { week, timecard } = await openReport(page, platform, content);
      return {
        // Includes the confirmation, so the repeat asks and confirms again. For that the document
        // must still be listed after the lost reply.
        send: async () => {
          await timecard.tap('Delete week.txt');
          await timecard.answer('Yes');
        },
        done: async () => {
          await expect(timecard.element.getByText('No timecards uploaded.')).toBeVisible();
          expect(week?.documents).toEqual([]);
        },
      };
    },
  },
  'the facility’s report, with a comment': {
    path: /\d\/document\?/,
    begin: async (page, platform) => {
      const { week, timecard } = await openReport(page, platform);
      const { preview } = timecard;
      const comment = preview.getByLabel('Leave a comment for the payroll team.');
      // What makes pictures small may not be on the device yet.
      await page.route(/worker-/, (route) => route.abort());
      await chooseFile(timecard.button('Upload Timecard'), photo);
      await comment.fill('No lunch');
      const save = () => preview.getByRole('button', { name: 'Save' }).click();
      return {
        send: save,
        change: () => comment.fill('No lunch on Monday'),
        // Payroll has the page once, with the comment that was meant last.
        done: async () => {
          await timecard.answer('No, I have more');
          // Comparing the whole list proves two things: there is one document and not two, and it
          // carries the second comment.
          expect(week?.documents.map((each) => each.comment)).toEqual(['No lunch on Monday']);
        },
      };
    },
  },
  'an upload': {
    path: /\/upload\?/,
    begin: async (page) => {
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await page.getByRole('button', { name: 'My Compliance' }).click();
      const landing = new ComplianceScreen(page, 'app-compliance-landing');
      const file = await landing.openFile(/Saint Brannock/);
      const card = await file.open('Influenza Vaccination');
      await file.renew(card.getByRole('button', { name: 'Upload' }), 'flu-shot.pdf');
      return {
        send: () => file.preview.getByRole('button', { name: 'Save' }).click(),
        done: async () => {
          await expect(page.getByText('Influenza Vaccination has been uploaded')).toBeVisible();
        },
      };
    },
  },
  'a switch': {
    path: /submittal\/consent/,
    begin: async (page, platform) => {
      const candidate = travel(platform);
      // Set before the page is opened, so the switch loads as on and the first click means off.
      if (candidate) candidate.quickApply.autoSubmit = true;
      await QuickApplyScreen.open(page, 'travel');
      const autoSubmit = page.locator('app-profile').getByRole('switch', { name: 'Auto Submit' });
      await expect(autoSubmit).toBeChecked();
      return {
        // A click flips the switch, and the same click is made twice. The end must still be off,
        // as the first one meant it, and not back to on.
        send: () => autoSubmit.click(),
        done: async () => {
          await expect(autoSubmit).not.toBeChecked();
          expect(candidate?.quickApply.autoSubmit).toBe(false);
        },
      };
    },
  },
  'an application': {
    path: /jobs\/apply\?/,
    begin: async (page, platform) => {
      const [job] = platform.world.jobs.filter(
        ({ professionId, jobTypeId, msp }) => professionId === 1 && jobTypeId === 'TRAVEL' && !msp,
      );
      if (!job) throw new Error('There is no travel job.');
      // Empties the array in place and leaves the one job, so whoever holds the same array sees it
      // too. Infinity is cut down to the number of entries there are.
      platform.world.jobs.splice(0, Infinity, job);
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await expect(page).toHaveURL(/dashboard/);
      const search = await JobSearch.open(page, '/user/job');
      const details = await JobDetails.openFrom(search, { page, job });
      await details.learnMore();
      await details.takeOff('5');
      return {
        send: () => details.submit(),
        // All that belongs to it is sent, too.
        done: async () => {
          await expect(page.getByText('Your application is in!')).toBeVisible();
          // Polled, because the time off is sent separately and may arrive after the message is on
          // the screen.
          await expect.poll(() => travel(platform)?.timeOff.length).toBe(1);
        },
      };
    },
  },
  'an application for several jobs': {
    path: /jobs\/apply\?/,
    begin: async (page, platform) => {
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await expect(page).toHaveURL(/dashboard/);
      const jobs = platform.world.jobs
        .filter(({ jobTypeId }) => jobTypeId === 'TRAVEL')
        .slice(0, 2);
      platform.world.jobs.splice(0, Infinity, ...jobs);
      // They were picked before a registration that was given up.
      const picked = JSON.stringify(jobs.map(({ jobId }) => jobId));
      // Storage belongs to an origin, so this needs a page of the app to be open. The navigation
      // that follows loads the app anew with the picked jobs in place.
      await page.evaluate((ids) => localStorage.setItem('setSelectedJobIds', ids), picked);
      await page.goto('/user/job?isRegistrationCancelled=true');
      return {
        // The repeat goes through both buttons again, not just the last one.
        send: async () => {
          await page.getByRole('button', { name: 'Apply' }).click();
          await page.getByRole('button', { name: 'Submit' }).click();
        },
        done: () => expect(page.getByText('Your application is in!')).toBeVisible(),
      };
    },
  },
  'a signed application of employment': {
    path: /\/aoe(\/\d+)?\?/,
    begin: async (page, platform) => {
      const newcomer = platform.world.candidateNamed('new@carrowmede.test');
      const profile = await ProfileScreen.open(page, 'new');
      await profile.section('Complete & Sign').click();
      await profile.signing.getByRole('button', { name: 'Sign Application' }).click();
      const form = profile.application;
      const save = () => form.getByRole('button', { name: 'Save' }).click();
      await form.getByLabel('Yes').check();
      await form.getByLabel('Your Initials').fill('PN');
      await form.getByLabel('Your Full Name').fill('Priya Nair');
      return {
        send: save,
        // Both signatures are sent, but the stored application must show the second name.
        change: () => form.getByLabel('Your Full Name').fill('Priya Nair-Okafor'),
        done: async () => {
          await profile.answer('Ok');
          expect(newcomer?.profileFile.application).toMatchObject({
            candidateFullName: 'Priya Nair-Okafor',
          });
        },
      };
    },
  },
  'answers that are taken back': {
    path: /applications\/preferences/,
    begin: async (page, platform) => {
      const quickApply = await QuickApplyScreen.open(page, 'travel');
      await quickApply.tap('Edit');
      const { answers } = quickApply;
      const wishes = answers.text('Special Requests');
      const before = await wishes.inputValue();
      await wishes.fill('No nights');
      return {
        send: () => answers.save.click(),
        // Restores the text that was there at first. If the app compared the form only with what
        // it had loaded, it would find nothing to send, and 'No nights' could stay on the
        // platform. Two writes are therefore expected.
        change: () => wishes.fill(before),
        done: async () => {
          await expect(answers.form).toBeHidden();
          expect(travel(platform)?.applicationDetails?.specialRequests).toBe(before);
        },
      };
    },
  },
  'a rating that is taken back': {
    path: /candidateCheckListId/,
    begin: async (page, platform) => {
      const skills = await SkillsScreen.open(page, 'travel');
      await skills.openChecklist('Telemetry Registered Nurse');
      await skills.section('Medications').click();
      const rate = (value: string) =>
        skills.rating('Heparin infusion', 'Experience', value).check();
      // The first rating is 1 and the change makes it 3. The stored answers must contain the 3
      // under the key of this skill.
      await rate('1');
      return {
        send: () => skills.save(),
        change: () => rate('3'),
        done: async () => {
          await skills.answer('Ok');
          expect(travel(platform)?.checklists[0]?.answers).toContainEqual({ exp_22008: '3' });
        },
      };
    },
  },
  'a delete': {
    path: /\/reference\/\d+/,
    begin: async (page, platform) => {
      const quickApply = await QuickApplyScreen.open(page, 'travel');
      const [first] = travel(platform)?.references ?? [];
      // The name is read before the delete, since afterwards the record may be gone from the
      // world.
      const name = `${first?.firstName} ${first?.lastName}`;
      return {
        send: () => quickApply.delete(name),
        done: () => expect(page.getByText(name)).toHaveCount(0),
      };
    },
  },
};

for (const [kind, { path, isUnnoticed, begin }] of Object.entries(sendings)) {
  test(`a lift swallows the reply to ${kind}, which arrives once, as it was meant last`, async ({
    page,
    platform,
  }) => {
    test.slow();
    // Declares the errors that this test provokes: failed connections, and a 404 when something is
    // deleted that is no longer there.
    platform.expectErrors(/ERR_/, /404 DELETE/, /status of 404/);
    const { send, change, sendAgain, done } = await begin(page, platform);
    const loseReply = async (route: Route) => {
      if (!isUnnoticed) return loseNetwork(route);
      // The request is carried out first, so the platform has done the work. Only then does the
      // connection count as lost and the page get an error in place of the reply. The browser
      // itself still believes it is online.
      await route.fetch();
      platform.disturb.connectionLost = true;
      await route.abort('connectionreset');
    };
    // Once only, so the repeat gets through. Without the limit the second reply would be lost as
    // well.
    await page.route(path, loseReply, { times: 1 });
    await send();
    // The app must have told the user that the outcome is unknown before anything is changed or
    // repeated.
    await hearThatNobodyKnows(page);
    await change?.();
    // The connection comes back only after the change, which is therefore made while it is still
    // lost. Both ways of losing it are undone, whichever was used.
    platform.disturb.connectionLost = false;
    await page.context().setOffline(false);
    await (sendAgain ?? send)();
    await done();
    // The question mark is added because some patterns end in one, such as the one for an
    // application, and would otherwise miss a recorded path without a query.
    const writes = platform.requests.filter(
      (each) => each.method !== 'GET' && path.test(`${each.path}?`),
    );
    // Unchanged content must be written once although it was sent twice; changed content takes a
    // second write. The submission is the exception: it is changed, but a submitted timecard isn't
    // submitted again.
    expect(writes).toHaveLength(change && kind !== 'the submission of a timecard' ? 2 : 1);
  });
}

// Each kind must be a key of the table above, word for word. The place is the page opened after
// the restart, and the rest are the follow-up requests that must then go out.
for (const { kind, place, rest } of [
  { kind: 'an application', place: 'submittals', rest: [/timeoffs/, /mobile.dealsheet/] },
  { kind: 'an application for several jobs', place: 'submittals', rest: [/mobile.dealsheet/] },
  {
    kind: 'the request for a shift',
    place: 'per-diem',
    rest: [/createdealsheet/, /candidateavailability.remove/],
  },
  { kind: 'the cancellation of a shift', place: 'per-diem', rest: [/autobackfill/] },
  {
    kind: 'a signed application of employment',
    place: 'candidate-profile/completeAndSubmit',
    rest: [/aoedoc/],
  },
]) {
  test(`what belongs to ${kind} follows though the phone has ended the app in the lift`, async ({
    page,
    platform,
  }) => {
    test.slow();
    platform.expectErrors(/ERR_/);
    const { path, begin } = sendings[kind] ?? {};
    const sending = await begin?.(page, platform);
    // Uses the ordinary loss for all kinds, including those that the first loop treats as
    // unnoticed.
    await page.route(path ?? '', loseNetwork, { times: 1 });
    await sending?.send();
    await hearThatNobodyKnows(page);
    // Leaving for a blank page ends the running app and whatever it held in memory, while the
    // browser context keeps its storage. The network returns only after this, so the old page
    // can't finish the work itself.
    await page.goto('about:blank');
    await page.context().setOffline(false);
    await page.goto(`/user/${place}`);
    // Waits until each follow-up has been counted once. Nobody taps anything after the restart, so
    // opening the page has to be enough.
    for (const each of rest) await expect.poll(() => platform.count(each)).toBe(1);
  });
}
