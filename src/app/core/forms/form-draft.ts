import { DestroyRef, effect, inject, signal, untracked } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { FeedbackService } from '../feedback/feedback.service';
import { Drafts } from '../session/drafts';
import { type Change, changesBetween, isMadeOf, lostIn, openChanges, partAt } from './form-changes';
import { type RecordList, newSince } from '../requests/send-once';
import type { FormSaving } from './save-with';

const KEY = 'formDrafts';

/** A save of which nobody knows whether it has arrived. */
interface Try {
  readonly changes: readonly Change[];
  /** The ids of the records that were there before it. */
  readonly before: readonly string[];
}
interface Draft {
  readonly changes: readonly Change[];
  readonly tried?: Try;
}
type ByForm = Readonly<Record<string, Draft>>;

interface Begun {
  readonly name: string;
  readonly value: unknown;
}

export interface FormDraft<Found extends object = never> {
  /**
   * For a form that was just reset to the record as it is stored: what was changed in it earlier and not saved is
   * there again. `name` tells the record from all others.
   */
  restore(name: string, list?: RecordList<Found>): Promise<void>;
  /** For `saveWith`: the record of the list that an earlier save has stored, also one before the app was ended. */
  readonly arrived: () => Promise<Found | undefined>;
  /** The person leaves without the changes. */
  drop(): void;
}

/**
 * Keeps what is changed in a form until it is saved: a phone may end the app during a call, or the platform the
 * session. Answers that nobody touched come from the record, which may be a newer one by then.
 */
export function keepDraft<Found extends object = never>(
  form: FieldTree<unknown>,
  saving: FormSaving,
  select = (changes: readonly Change[]) => changes,
): FormDraft<Found> {
  const drafts = inject(Drafts);
  const feedback = inject(FeedbackService);
  const page = inject(DestroyRef);
  const begun = signal<Begun | undefined>(undefined);
  const before = signal<readonly string[]>([]);
  const tried = signal<readonly Change[] | undefined>(undefined);
  const read = () => drafts.get<ByForm>(KEY) ?? {};
  let find: FormDraft<Found>['arrived'] = () => Promise.resolve(undefined);
  let told: string | undefined;

  const keep = (name: string, draft?: Draft): void => {
    const { [name]: known, ...others } = read();
    if (draft) drafts.set(KEY, { ...others, [name]: draft });
    else if (Object.keys(others).length > 0) drafts.set(KEY, others);
    else if (known) drafts.drop(KEY);
  };
  const changesOf = ({ value }: Begun, now: unknown) => select(changesBetween(value, now));
  effect(() => {
    const start = begun();
    if (!start) return;
    const changes = form().dirty() ? changesOf(start, form().value()) : [];
    const sent = saving.sent() === undefined ? tried() : changesOf(start, saving.sent());
    const mayHaveArrived = sent && (saving.sent() !== undefined || saving.isUnsure());
    const draft = {
      changes,
      ...(mayHaveArrived && { tried: { changes: sent, before: before() } }),
    };
    untracked(() => keep(start.name, changes.length > 0 ? draft : undefined));
    // It holds no longer.
    if (told && saving.sent() !== undefined) feedback.dismissToast(told);
  });

  /** Enters the changes once more; gives what the person should hear of it. */
  const enter = (changes: readonly Change[], record: unknown): string | undefined => {
    const { open, areSomeOutdated } = openChanges(changes, record);
    for (const change of open) {
      const field = (partAt(form, change) as FieldTree<unknown> | undefined)?.();
      if (!field || change.value === undefined) continue;
      field.value.set(change.value);
      field.markAsDirty();
    }
    const lost = lostIn(open);
    const words = [
      open.length > 0 && 'You entered this earlier. It is not saved yet.',
      lost && `Please enter the ${lost} again.`,
      areSomeOutdated &&
        'Something has changed since you last entered it here. Please check that nothing is missing.',
    ];
    return words.filter(Boolean).join(' ') || undefined;
  };

  /** Gives what the person should hear once the list is known. */
  const search = async (list: RecordList<Found>, start: Begun, known?: Draft) => {
    const idOf = (each: Found) => String(list.idOf(each));
    const entered = form().value();
    const opening = list.own ? undefined : Promise.resolve(list.known ?? list.load());
    find = newSince({ ...list, known: opening });
    const there = await opening?.catch(() => undefined);
    if (!there || begun() !== start) return undefined;
    const last = known?.tried;
    const stored = there.find(
      (each) => last && !last.before.includes(idOf(each)) && isMadeOf(last.changes, each),
    );
    const isAllThere = stored && JSON.stringify(last?.changes) === JSON.stringify(known?.changes);
    if (stored && !isAllThere) {
      find = newSince({ ...list, own: idOf(stored) });
      return undefined;
    }
    before.set(there.map(idOf));
    if (!form().submitting()) saving.isUnsure.set(false);
    if (!isAllThere || form().value() !== entered) return undefined;
    form().reset(start.value);
    return 'What you entered earlier is saved. Please check your list.';
  };

  return {
    arrived: () => find(),
    async restore(name, list) {
      const start: Begun = { name, value: form().value() };
      const known = read()[name];
      tried.set(known?.tried?.changes);
      before.set(known?.tried?.before ?? []);
      saving.isUnsure.set(known?.tried !== undefined);
      begun.set(start);
      // At once: what came later would mix with what is being typed.
      const news = known && enter(known.changes, start.value);
      const found = list && (await search(list, start, known));
      // The form may have been left meanwhile, or begun anew.
      if (page.destroyed || begun() !== start) return;
      told = found ?? news;
      if (told) void feedback.presentToast(told);
    },
    drop() {
      const { name } = begun() ?? {};
      begun.set(undefined);
      if (name !== undefined) keep(name);
    },
  };
}
