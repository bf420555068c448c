import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { UnsavedChanges } from '@app/core/forms/unsaved-changes';
import { GlobalService } from '@app/core/global.service';
import { SessionStore } from '@app/core/session/session-store';

/** They ask whether a notification has led to them, and take the mark away. */
const MARKED = ['/user/per-diem', '/user/timesheet', '/user/candidate-profile/reference/add'];

const REGISTRATION = { hasUnsavedChanges: () => true };

export type PageQuery = Readonly<Record<string, number | string | boolean | null | undefined>>;

/** None for what the platform doesn't know or keeps for somebody else; any other failure says nothing of it. */
export function noneIfRefused(error: unknown): undefined {
  const status = error instanceof HttpErrorResponse ? error.status : 0;
  if (status < 400 || status >= 500) throw error;
  return undefined;
}

/** Leads from a notification to a page, unless the person stays with something unsaved. */
@Service()
export class NoticePages {
  private readonly changes = inject(UnsavedChanges);
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);

  isShown(path: string): boolean {
    return this.router.url.split('?')[0] === path;
  }

  /** True: the page is shown, whether or not it was before. */
  async go(path: string, queryParams: PageQuery = {}): Promise<boolean> {
    // The session has ended on the way, and the sign-out leads out of the candidate's area.
    if (!this.session.isUserLoggedIn() && this.router.url.startsWith('/user/')) return false;
    // Registration lets people go without a question, and forgets what they typed.
    const isRegistering = this.isShown('/register');
    if (isRegistering && !(await this.changes.mayLeave(REGISTRATION, true))) return false;
    this.global.isFromNotification = MARKED.includes(path);
    await this.router.navigate([path], { queryParams });
    const isShown = this.isShown(path);
    if (!isShown) this.global.isFromNotification = false;
    return isShown;
  }
}
