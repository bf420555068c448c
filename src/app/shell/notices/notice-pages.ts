import { HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { UnsavedChanges } from '@app/core/forms/unsaved-changes';
import { type PageQuery, PageRouter } from '@app/core/navigation/page-router';
import { platformError } from '@app/core/requests/failures';
import { SessionStore } from '@app/core/session/session-store';

const REGISTRATION = { hasUnsavedChanges: () => true };

/**
 * None for what the platform doesn't know or, in its own words, keeps for somebody else. Any other failure, like a
 * session that has ended, says nothing of it.
 */
export function noneIfUnknown(error: unknown): undefined {
  const status = error instanceof HttpErrorResponse ? error.status : 0;
  const isRefused =
    status >= 400 && status < 500 && status !== 401 && platformError(error).errorCode;
  if (status !== 404 && !isRefused) throw error;
  return undefined;
}

/** Leads from a notification to a page, unless the person stays with something unsaved. */
@Service()
export class NoticePages {
  private readonly changes = inject(UnsavedChanges);
  private readonly pages = inject(PageRouter);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);

  /** True: the page is shown, whether or not it was before. */
  go(path: string, queryParams?: PageQuery): Promise<boolean> {
    return this.through(() => this.pages.go(path, queryParams));
  }

  /** As `go`, to a page that opens otherwise for whoever is led there. */
  lead(path: string, queryParams?: PageQuery): Promise<boolean> {
    return this.through(() => this.pages.lead(path, queryParams));
  }

  /** The same for a screen that has a door of its own. */
  async through(door: () => Promise<boolean>): Promise<boolean> {
    // The session has ended on the way, and the sign-out leads out of the candidate's area.
    if (!this.session.isUserLoggedIn() && this.router.url.startsWith('/user/')) return false;
    // Registration lets people go without a question, and forgets what they typed.
    const isRegistering = this.pages.isShown('/register');
    if (isRegistering && !(await this.changes.mayLeave(REGISTRATION, true))) return false;
    return door();
  }
}
