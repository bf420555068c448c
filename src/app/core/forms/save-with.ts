import { HttpErrorResponse } from '@angular/common/http';
import {
  DestroyRef,
  ElementRef,
  type Signal,
  type WritableSignal,
  inject,
  linkedSignal,
  signal,
} from '@angular/core';
import {
  type FieldTree,
  type FormSubmitOptions,
  type TreeValidationResult,
  submit,
} from '@angular/forms/signals';
import { isShown } from '../navigation/is-shown';
import { platformError } from '../requests/http-params';
import { type SendSteps, notKnownYet, sendOnce } from '../requests/send-once';

interface Steps<Reply, Found> extends SendSteps<Reply, Found> {
  /** That of the `sendOnce` which `send` calls, where the form was handed one. */
  readonly hasArrived?: () => Promise<boolean>;
  /** The platform has taken it: leave, tell, load anew. */
  readonly saved?: (reply: Reply) => unknown;
  /** What a refusal says of a single field; without it the refusal stands beside the button. */
  readonly refused?: (error: unknown) => TreeValidationResult;
}

export interface FormSaving extends FormSubmitOptions<unknown, unknown> {
  /** Why the last save came to nothing, until the next one begins or the form shows a record anew. */
  readonly refusal: Signal<string | undefined>;
  /** What was sent with a save that had no answer yet, or none at all. */
  readonly sent: Signal<unknown>;
  /** It may have arrived. */
  readonly isUnsure: WritableSignal<boolean>;
  /** Nobody can tell yet, and the app looks again by itself. What can't be changed once it has arrived stands still. */
  readonly isAwaited: Signal<boolean>;
}

/**
 * How a form is saved, given as its `submission`: once at a time, and only when every field shown is in
 * order; otherwise the first that isn't takes the focus. A refusal keeps everything typed and says why. What
 * could be stored twice gives `arrived`, which is asked after a try that had no answer (see `sendOnce`).
 */
export function saveWith<Reply, Found = never>({
  saved,
  refused,
  ...steps
}: Steps<Reply, Found>): FormSaving {
  const page = inject(DestroyRef);
  const element = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;
  const tried = signal<{ form: FieldTree<unknown>; sent: unknown } | undefined>(undefined);
  const refusal = linkedSignal<boolean, string | undefined>({
    source: () => {
      const { form, sent } = tried() ?? {};
      return form !== undefined && !form().dirty() && form().value() !== sent;
    },
    computation: (isBegunAnew, before) => (isBegunAnew ? undefined : before?.value),
  });
  const unanswered = signal<unknown>(undefined);
  const isAwaited = signal(false);
  const send = sendOnce(steps);
  const { hasArrived = send.hasArrived } = steps;
  const canLook = Boolean(steps.hasArrived ?? steps.arrived);

  const save = async (form: FieldTree<unknown>) => {
    refusal.set(undefined);
    const sent = form().value();
    tried.set({ form, sent });
    unanswered.set(sent);
    let reply: Reply;
    try {
      reply = await send().finally(() => {
        if (!send.isUnsure()) unanswered.set(undefined);
      });
    } catch (error) {
      const faults = refused?.(error);
      if (!faults) refusal.set(reasonOf(error));
      if (error === notKnownYet && canLook) void follow(form, sent);
      return faults;
    }
    // Nothing is left to lose, unless somebody went on typing: the page may be closed without a question.
    if (form().value() === sent) form().reset();
    await saved?.(reply);
    return undefined;
  };
  /** Nobody could tell. Ends with the page, and with the next try. */
  const follow = async (form: FieldTree<unknown>, sent: unknown) => {
    const told = refusal();
    isAwaited.set(true);
    const isThere = await hasArrived().finally(() => isAwaited.set(false));
    const isLeft = page.destroyed || (element && !isShown(element));
    if (form().submitting() || refusal() !== told) return;
    if (isLeft) refusal.set(undefined);
    else if (!isThere) refusal.set('Not saved. Please try again.');
    else if (form().value() === sent) await submit(form, { action: save });
    else refusal.set('This has arrived, but not yet what you have changed since.');
  };
  return {
    refusal: refusal.asReadonly(),
    sent: unanswered.asReadonly(),
    isUnsure: send.isUnsure,
    isAwaited: isAwaited.asReadonly(),
    action: save,
    onInvalid: (form: FieldTree<unknown>) => {
      const [first] = form().errorSummary();
      first?.fieldTree().focusBoundControl();
    },
  };
}

function reasonOf(error: unknown): string {
  const { errorMessage } = platformError(error);
  if (errorMessage) return errorMessage;
  const isOffline = error instanceof HttpErrorResponse && error.status === 0;
  return isOffline
    ? 'Not saved: there is no connection. Please try again.'
    : 'Not saved. Please try again.';
}
