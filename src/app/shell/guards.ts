import { inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { type CanActivateFn, Router } from '@angular/router';
import { PageHistory } from '@app/core/navigation/page-history';
import { SessionStore } from '@app/core/session/session-store';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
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

/** An agency has none of the screens of what it doesn't offer, whatever link leads there. */
const offered =
  (isOffered: (permissions: PermissionsService) => boolean): CanActivateFn =>
  async () => {
    const [pages, permissions] = [inject(PageHistory), inject(PermissionsService)];
    const router = inject(Router);
    const { loadApp } = inject(StartUp);
    // Before that, a device that is new here doesn't know what the agency offers.
    if (!loadApp()) await firstValueFrom(toObservable(loadApp).pipe(filter(Boolean)));
    return isOffered(permissions) || router.parseUrl(pages.start);
  };

export const PerDiemGuard = offered((agency) =>
  agency.hasAgencyPermission(MobilePermission.ENABLE_PRN_SCREENS),
);

/** One of these features is on. The menu and the home screen ask two lists for them. */
export const featureGuard = (...features: readonly MobilePermission[]): CanActivateFn =>
  offered((agency) =>
    features.some((key) => agency.hasPermission(key) || agency.hasAgencyPermission(key)),
  );

/** Signed-in candidates only: a visitor goes to the home screen. */
export const LoggedInGuard: CanActivateFn = (_, { url }) => {
  if (inject(SessionStore).isUserLoggedIn()) return true;
  return inject(Router).parseUrl(candidatesJob.test(url) ? url.replace('/user', '') : '/home');
};
