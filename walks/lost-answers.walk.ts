import type { Page } from '@playwright/test';
import { ApplicationsScreen } from './screens/applications.ts';
import { ComplianceScreen } from './screens/compliance.ts';
import { JobDetails } from './screens/job-details.ts';
import { JobSearch } from './screens/job-search.ts';
import { LoginScreen } from './screens/login.ts';
import { QuickApplyScreen } from './screens/quick-apply.ts';
import { type WalkPlatform, expect, loseNetwork, test } from './walk.ts';

const travel = ({ world }: WalkPlatform) => world.candidateNamed('travel@carrowmede.test');

/** Sends something off for the first time, changes it where that can be, and sends it again. */
interface Sending {
  readonly send: () => Promise<void>;
  readonly change?: () => Promise<void>;
  readonly sendAgain?: () => Promise<void>;
  readonly done: () => Promise<void>;
}

const sendings: Readonly<
  Record<string, { path: RegExp; begin: (page: Page, platform: WalkPlatform) => Promise<Sending> }>
> = {
  'a new record': {
    path: /candidatereferences(\?|$)/,
    begin: async (page, platform) => {
      const quickApply = await QuickApplyScreen.open(page, 'travel');
      const { reference } = quickApply;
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
        sendAgain: add,
        done: async () => {
          await quickApply.confirm();
          expect(travel(platform)?.references).toHaveLength(before + 1);
          expect(JSON.stringify(travel(platform)?.references.at(-1))).toContain('Director');
        },
      };
    },
  },
  'an answer': {
    path: /submittals\/8002\/status/,
    begin: async (page, platform) => {
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await expect(page).toHaveURL(/dashboard/);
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
        sendAgain: submit,
        done: async () => {
          await offer.acknowledge('We are sorry to hear that.');
          expect(offered?.note).toBe('My mother needs me until May');
        },
      };
    },
  },
  'an upload': {
    path: /\/upload\?/,
    begin: async (page, platform) => {
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await page.getByRole('button', { name: 'My Compliance' }).click();
      const landing = new ComplianceScreen(page, 'app-compliance-landing');
      const file = await landing.openFile(/Saint Brannock/);
      const card = await file.open('Influenza Vaccination');
      await file.choose(card.getByRole('button', { name: 'Upload' }), 'flu-shot.pdf');
      return {
        send: () => file.preview.getByRole('button', { name: 'Save' }).click(),
        done: async () => {
          await expect(page.getByText('Influenza Vaccination has been uploaded')).toBeVisible();
          expect(platform.count(/POST .*upload/)).toBe(1);
        },
      };
    },
  },
  'a switch': {
    path: /submittal\/consent/,
    begin: async (page, platform) => {
      const candidate = travel(platform);
      if (candidate) candidate.quickApply.autoSubmit = true;
      await QuickApplyScreen.open(page, 'travel');
      const autoSubmit = page.locator('app-profile').getByRole('switch', { name: 'Auto Submit' });
      await expect(autoSubmit).toBeChecked();
      return {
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
      platform.world.jobs.splice(0, Infinity, job);
      await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
      await expect(page).toHaveURL(/dashboard/);
      const search = await JobSearch.open(page, '/user/job');
      const details = await JobDetails.openFrom(search, { page, job });
      await details.learnMore();
      await details.takeOff('5');
      return {
        send: () => details.submit(),
        // Nobody has to tap again, and all that belongs to it is sent, too.
        done: async () => {
          await expect(page.getByText('Your application is in!')).toBeVisible();
          await expect.poll(() => travel(platform)?.timeOff.length).toBe(1);
        },
      };
    },
  },
  'a delete': {
    path: /DELETE|\/reference\/\d+/,
    begin: async (page, platform) => {
      const quickApply = await QuickApplyScreen.open(page, 'travel');
      const [first] = travel(platform)?.references ?? [];
      const name = `${first?.firstName} ${first?.lastName}`;
      return {
        send: () => quickApply.delete(name),
        done: () => expect(page.getByText(name)).toHaveCount(0),
      };
    },
  },
};

for (const [kind, { path, begin }] of Object.entries(sendings)) {
  test(`${kind} whose answer is lost in a lift arrives once, as it was meant last`, async ({
    page,
    platform,
  }) => {
    test.slow();
    platform.expectErrors(/ERR_/);
    const okay = page.getByRole('alertdialog').getByRole('button', { name: 'Okay' });
    await page.addLocatorHandler(okay, () => okay.click());
    const { send, change, sendAgain, done } = await begin(page, platform);
    await page.route(path, loseNetwork, { times: 1 });
    await send();
    await expect(page.getByText('We can’t tell yet').first()).toBeVisible();
    await change?.();
    await page.waitForTimeout(12_000);
    await page.context().setOffline(false);
    await sendAgain?.();
    await done();
  });
}
