import { DestroyRef, effect, inject, signal, untracked } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { FeedbackService } from '../feedback/feedback.service';
import { Drafts } from '../session/drafts';
import { type Change, changesBetween, lostIn, partAt, standOf } from './form-changes';

const KEY = 'formDrafts';

interface Draft {
  readonly changes: readonly Change[];
  /** How many records there were; none where one is changed that was there. */
  readonly count?: number;
}
type ByForm = Readonly<Record<string, Draft>>;

interface Begun {
  readonly name: string;
  readonly value: unknown;
  readonly count?: number;
}

export interface FormDraft {
  /**
   * For a form that was just reset to the record as it is stored: what was changed in it earlier and not saved is
   * there again. `name` tells the record from all others; a new one is added to `records`.
   */
  restore(name: string, records?: Promise<readonly unknown[]>): Promise<void>;
  /** The person leaves without the changes. */
  drop(): void;
}

/**
 * Keeps what is changed in a form until it is saved: a phone may end the app during a call, or the platform the
 * session. Answers that nobody touched come from the record, which may be a newer one by then.
 */
export function keepDraft(
  form: FieldTree<unknown>,
  select = (changes: readonly Change[]) => changes,
): FormDraft {
  const drafts = inject(Drafts);
  const feedback = inject(FeedbackService);
  const page = inject(DestroyRef);
  const begun = signal<Begun | undefined>(undefined);
  const read = () => drafts.get<ByForm>(KEY) ?? {};

  const keep = (name: string, draft?: Draft): void => {
    const { [name]: known, ...others } = read();
    if (draft) drafts.set(KEY, { ...others, [name]: draft });
    else if (Object.keys(others).length > 0) drafts.set(KEY, others);
    else if (known) drafts.drop(KEY);
  };
  effect(() => {
    const start = begun();
    if (!start) return;
    const { name, value, count } = start;
    const changes = form().dirty() ? select(changesBetween(value, form().value())) : [];
    untracked(() => keep(name, changes.length > 0 ? { changes, count } : undefined));
  });

  /** Enters the changes once more; gives what the person should hear of it. */
  const enter = (changes: readonly Change[], record: unknown): string | undefined => {
    const stand = standOf(changes, record);
    if (stand === 'saved') return undefined;
    if (stand === 'outdated') {
      return 'This has changed since you last entered something here. Please check that nothing is missing.';
    }
    for (const change of changes) {
      const field = (partAt(form, change) as FieldTree<unknown> | undefined)?.();
      if (!field || change.value === undefined) continue;
      field.value.set(change.value);
      field.markAsDirty();
    }
    const lost = lostIn(changes);
    const rest = lost && ` Please enter the ${lost} again.`;
    return `You entered this earlier. It is not saved yet.${rest}`;
  };

  return {
    async restore(name, records) {
      const value = form().value();
      const known = read()[name];
      const start: Begun = { name, value, count: known?.count };
      begun.set(start);
      // At once: what came later would mix with what is being typed.
      const news = known && enter(known.changes, value);
      const entered = form().value();
      const count = await records?.then(
        ({ length }) => length,
        () => undefined,
      );
      // The form may have been left meanwhile, or begun anew.
      if (page.destroyed || begun() !== start) return;
      begun.set({ name, value, count: count ?? start.count });
      // One more than then: it has arrived, though the answer to its save was lost.
      const hasArrived = (count ?? 0) > (start.count ?? Infinity);
      if (hasArrived && form().value() === entered) form().reset(value);
      const message = hasArrived
        ? 'What you entered earlier seems to be saved. Please check your list.'
        : news;
      if (message) void feedback.presentToast(message);
    },
    drop() {
      const { name } = begun() ?? {};
      begun.set(undefined);
      if (name !== undefined) keep(name);
    },
  };
}
