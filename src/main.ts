// Small on purpose: it runs while the browser still fetches the rest of the app.
import { breathe } from './app/core/breathe';
import { askFirst } from './app/core/requests/first-replies';

/** Where people arrive from outside. The files of these screens are fetched beside the app's own. */
const screens: Readonly<Record<string, () => Promise<unknown>>> = {
  '/': () => import('@app/home/visitor/home.page'),
  '/home': () => import('@app/home/visitor/home.page'),
  '/job': () => import('./app/jobs/search/job-search.page'),
  '/login': () => import('./app/account/login/login.page'),
  '/user/dashboard': () => import('./app/shell/user/user.page'),
  '/user/job': () =>
    Promise.all([
      import('./app/shell/user/user.page'),
      import('./app/jobs/search/job-search.page'),
    ]),
};

/** Milliseconds that the app waits for the first reply before it begins. */
const PATIENCE = 50;

const firstReply = askFirst();
// The router asks again, and says so when a screen can't be fetched.
screens[location.pathname]?.().catch(() => undefined);

import('./app/shell/bootstrap')
  .then(async ({ bootstrap }) => {
    // The first reply has come while a phone was busy reading the app. Heard before the app begins, it asks for
    // the next ones meanwhile.
    await Promise.race([firstReply, new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
    await breathe();
    await bootstrap();
  })
  .catch((error: unknown) => console.error(error));
