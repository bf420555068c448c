import type { TokenResponse } from '../src/app/core/session/session-records.ts';
import { samplePassword } from '../sandbox/data/candidates.ts';
import settings from '../sandbox/settings.json' with { type: 'json' };
import { unfriendliest } from '../sandbox/reply-forms.ts';
import { CandidateHome } from './screens/candidate-home.ts';
import { expect, test } from './walk.ts';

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

test('the main screens read the same, whatever form old services give their answers', async ({
  page,
  platform,
}) => {
  // Each screen is loaded twice.
  test.slow();
  await CandidateHome.open(page, 'travel');
  const read = async () => {
    const shown = page.locator('.ion-page:not(.ion-page-hidden, .ion-page-invisible)').last();
    await expect(shown.locator('.app-skeleton')).toHaveCount(0);
    return shown.innerText();
  };
  const { rewrite } = platform.disturb;
  for (const screen of [
    ...['dashboard', 'job', 'submittals', 'assignments', 'compliance-landing'],
    'candidate-profile/personalInformation',
  ]) {
    platform.disturb.rewrite = rewrite;
    await page.goto(`/user/${screen}`);
    await page.waitForLoadState('networkidle');
    const usual = await read();
    platform.disturb.rewrite = unfriendliest;
    await page.reload();
    await expect.poll(read, screen).toBe(usual);
  }
});
