import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { SessionStore } from '@app/core/session/session-store';

/** A job's address, as people copy and send it, opens the job for visitors and for candidates. */
const visitorsJob = /^\/job\?(.*&)?jobId=/;
const candidatesJob = /^\/user\/job\?(.*&)?jobId=/;

/** Visitors only: a signed-in candidate goes on to the dashboard. */
export const LoggedOutGuard: CanActivateFn = (_, { url }) => {
  if (!inject(SessionStore).isUserLoggedIn()) return true;
  return inject(Router).parseUrl(visitorsJob.test(url) ? `/user${url}` : '/user/dashboard');
};

/** Signed-in candidates only: a visitor goes to the home screen. */
export const LoggedInGuard: CanActivateFn = (_, { url }) => {
  if (inject(SessionStore).isUserLoggedIn()) return true;
  return inject(Router).parseUrl(candidatesJob.test(url) ? url.replace('/user', '') : '/home');
};
