import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { SessionStore } from '@app/core/session/session-store';

/** Visitors only: a signed-in candidate goes on to the dashboard. */
export const LoggedOutGuard: CanActivateFn = () =>
  !inject(SessionStore).isUserLoggedIn() || inject(Router).parseUrl('/user/dashboard');

/** Signed-in candidates only: a visitor goes to the home screen. */
export const LoggedInGuard: CanActivateFn = () =>
  inject(SessionStore).isUserLoggedIn() || inject(Router).parseUrl('/home');
