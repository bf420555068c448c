import { effect, inject, signal, untracked } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { FeedbackService } from '../feedback/feedback.service';
import { Drafts } from '../session/drafts';
import { type Change, changesBetween, lostIn } from './form-changes';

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

  return {
    async restore(name, records) {
      const value = form().value();
      const known = read()[name];
      // Over a form without changes nothing is kept: what waits there would be gone.
      begun.set(known ? undefined : { name, value });
      const count = await records?.then(
        ({ length }) => length,
        () => undefined,
      );
      // The form may have been left meanwhile.
      if (!known && !begun()) return;
      begun.set({ name, value, count });
      const { changes, count: before = count } = known ?? { changes: [] };
      // One more than then: it has arrived, though the answer to its save was lost.
      if (changes.length === 0 || (count ?? 0) > (before ?? 0)) return;
      for (const change of changes) {
        const field = fieldAt(form, change.path)?.();
        if (!field || field.dirty() || change.value === undefined) continue;
        field.value.set(change.value);
        field.markAsDirty();
      }
      const lost = lostIn(changes);
      const rest = lost && ` Please enter the ${lost} again.`;
      void feedback.presentToast(`You entered this earlier. It is not saved yet.${rest}`);
    },
    drop() {
      const { name } = begun() ?? {};
      begun.set(undefined);
      if (name !== undefined) keep(name);
    },
  };
}

/** None where the form has changed with the app since. */
function fieldAt(
  form: FieldTree<unknown>,
  path: readonly string[],
): FieldTree<unknown> | undefined {
  return path.reduce<FieldTree<unknown> | undefined>(
    (field, name) => (field as Readonly<Record<string, FieldTree<unknown>>> | undefined)?.[name],
    form,
  );
}
