import { inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { type CanActivateFn, Router } from '@angular/router';
import { PageHistory } from '@app/core/navigation/page-history';
import { SessionStore } from '@app/core/session/session-store';
import { filter, firstValueFrom } from 'rxjs';
import { StartUp } from './start-up';

/** A job's address, as people copy and send it, opens the job for visitors and for candidates. */
const visitorsJob = /^\/job\?(.*&)?jobId=/;
const candidatesJob = /^\/user\/job\?(.*&)?jobId=/;

/** Visitors only: a signed-in candidate goes on to the dashboard. */
export const LoggedOutGuard: CanActivateFn = (_, { url }) => {
  if (!inject(SessionStore).isUserLoggedIn()) return true;
  return inject(Router).parseUrl(visitorsJob.test(url) ? `/user${url}` : '/user/dashboard');
};

/** An agency without per-diem work has none of its screens, whatever link leads there. */
export const PerDiemGuard: CanActivateFn = async () => {
  const [pages, router, session] = [inject(PageHistory), inject(Router), inject(SessionStore)];
  const { loadApp } = inject(StartUp);
  // Before that, a device that is new here doesn't know what the agency offers.
  if (!loadApp()) await firstValueFrom(toObservable(loadApp).pipe(filter(Boolean)));
  return session.isPRNEnabled() || router.parseUrl(pages.start);
};

/** Signed-in candidates only: a visitor goes to the home screen. */
export const LoggedInGuard: CanActivateFn = (_, { url }) => {
  if (inject(SessionStore).isUserLoggedIn()) return true;
  return inject(Router).parseUrl(candidatesJob.test(url) ? url.replace('/user', '') : '/home');
};
