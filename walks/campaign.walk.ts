import { LoginScreen } from './screens/login.ts';
import { expect, test } from './walk.ts';

const hostile = (page: string) => `
  <h2 onclick="document.title = 'taken over'">Winter bonus</h2>
  <script>document.title = 'taken over'</script>
  <img src="/assets/logo.svg" onload="document.title = 'taken over'">
  <a href="javascript:document.title = 'taken over'">More</a>
  <button data-action="next" data-type="url" data-content="${page}"><b>Read more</b></button>`;

test('a campaign shows its text, runs nothing, and leads on', async ({ page, platform }) => {
  // What tries to run is refused, and the browser says so.
  platform.expectErrors(/Content Security Policy/);
  const [campaign] = platform.world.agency.campaigns;
  const terms = `${platform.url}/pages/terms`;
  if (campaign) campaign.htmlTemplate = hostile(terms);
  await (await LoginScreen.open(page)).signIn('travel@carrowmede.test');
  await expect(page).toHaveURL(/\/user\/dashboard$/);
  await page.goto('/user/campaign?campaignId=2');
  await page.getByRole('heading', { name: 'Winter bonus' }).click();
  await page.getByText('More', { exact: true }).click();
  expect(await page.title()).not.toBe('taken over');

  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Read more' }).click();
  await expect(await opened).toHaveURL(terms);
  await expect(page).toHaveURL(/\/user\/dashboard$/);
});
