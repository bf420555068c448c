import { inject, Service } from '@angular/core';
import type { CanDeactivateFn } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { FeedbackService } from '../feedback/feedback.service';
import { Loaders } from '../feedback/loaders';
import { SessionStore } from '../session/session-store';

/** A page that would lose something, were it left now. */
export interface FormPage {
  hasUnsavedChanges(): boolean;
  /** Where they are kept for another time, until the person leaves without them. */
  readonly draft?: { drop(): void };
}

/** Asks, once at a time, whether to leave a form that isn't saved. */
@Service()
export class UnsavedChanges {
  private readonly feedback = inject(FeedbackService);
  private readonly loaders = inject(Loaders);
  private readonly session = inject(SessionStore);

  private question: Promise<boolean> | undefined;

  async mayLeave(form: FormPage, isForVisitors = false): Promise<boolean> {
    // After a sign-out nobody could save them.
    const canSave = isForVisitors || this.session.isUserLoggedIn();
    if (!canSave || !form.hasUnsavedChanges()) return true;
    // They may be on their way. Nobody could answer below the loader either.
    if (!(await this.loaders.loaderClosed())) return false;
    this.question ??= this.ask().finally(() => (this.question = undefined));
    const leaves = await this.question;
    if (leaves) form.draft?.drop();
    return leaves;
  }

  private ask(): Promise<boolean> {
    return this.feedback.ask({
      header: 'Unsaved Changes',
      message: 'You have not saved your changes. Do you want to leave without them?',
      no: 'Stay',
      yes: 'Leave',
      loses: 'yes',
    });
  }
}

/**
 * For the route of a page with a form: `canDeactivate: [askForUnsavedChanges]`. While the frame around it is still
 * loading there is no page yet, and nothing that could be lost.
 */
export const askForUnsavedChanges: CanDeactivateFn<FormPage | null> = (page, _route, { url }) =>
  page === null || inject(UnsavedChanges).mayLeave(page, !url.startsWith('/user/'));

/**
 * For a sheet with a form, in its constructor. Closed with an answer, it is saved, or its own "Cancel" has said
 * `false`; a tap beside it and a push say nothing.
 */
export function askBeforeClosing(form: FormPage): void {
  const changes = inject(UnsavedChanges);
  let isAnswered = false;
  inject(IonModalToken).canDismiss = async (answer?: unknown) => {
    // On its way out with an answer, the sheet may be told to close once more, together with all others.
    isAnswered ||= answer !== undefined;
    return isAnswered || changes.mayLeave(form);
  };
}
