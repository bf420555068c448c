import { DestroyRef, effect, inject, signal, untracked } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import { FeedbackService } from '../feedback/feedback.service';
import { type RecordList, newSince } from '../requests/new-since';
import { Drafts } from '../session/drafts';
import { type Change, changesBetween, isMadeOf, lostIn, openChanges, partAt } from './form-changes';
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

type Saving = Pick<FormSaving, 'sent' | 'isUnsure'>;
const sentElsewhere = (): Saving => ({ sent: signal(undefined), isUnsure: signal(false) });

interface Begun {
  readonly name: string;
  /** None where every answer is still to be saved, touched or not. */
  readonly value?: unknown;
}

export interface FormDraft<Found extends object = never> {
  /**
   * For a form that was just reset to the record as it is stored: what was changed in it earlier and not saved is
   * there again. `name` tells the record from all others.
   */
  restore(name: string, list?: RecordList<Found>): Promise<void>;
  /** For a form that was filled with answers that could not be saved: all of them are kept. */
  keepAll(name: string): void;
  /** For `saveWith`: the record of the list that an earlier save has stored, also one before the app was ended. */
  readonly arrived: () => Promise<Found | undefined>;
  /** The person leaves without the changes. */
  drop(): void;
}

/**
 * Keeps what is changed in a form until it is saved: a phone may end the app during a call, or the platform the
 * session. Answers that nobody touched come from the record, which may be a newer one by then. Without `saving`, the
 * draft stays until whoever sends the answers drops it.
 */
export function keepDraft<Found extends object = never>(
  form: FieldTree<unknown>,
  saving: Saving = sentElsewhere(),
  select = (changes: readonly Change[]) => changes,
): FormDraft<Found> {
  return new KeptForm(form, saving, select);
}

class KeptForm<Found extends object> implements FormDraft<Found> {
  private readonly drafts = inject(Drafts);
  private readonly feedback = inject(FeedbackService);
  private readonly page = inject(DestroyRef);

  private readonly begun = signal<Begun | undefined>(undefined);
  private readonly before = signal<readonly string[]>([]);
  private readonly tried = signal<readonly Change[] | undefined>(undefined);
  private find: FormDraft<Found>['arrived'] = () => Promise.resolve(undefined);
  private told: string | undefined;

  constructor(
    private readonly form: FieldTree<unknown>,
    private readonly saving: Saving,
    private readonly select: (changes: readonly Change[]) => readonly Change[],
  ) {
    effect(() => this.keep());
  }

  readonly arrived = () => this.find();

  async restore(name: string, list?: RecordList<Found>): Promise<void> {
    const start: Begun = { name, value: this.form().value() };
    const known = this.drafts.get<Draft>(KEY, name);
    this.tried.set(known?.tried?.changes);
    this.before.set(known?.tried?.before ?? []);
    this.saving.isUnsure.set(known?.tried !== undefined);
    this.begun.set(start);
    // At once: what came later would mix with what is being typed.
    const news = known && this.enter(known.changes, start.value);
    const found = list && (await this.search(list, start, known));
    // The form may have been left meanwhile, or begun anew.
    if (this.page.destroyed || this.begun() !== start) return;
    this.told = found ?? news;
    if (this.told) void this.feedback.presentToast(this.told);
  }

  keepAll(name: string): void {
    this.begun.set({ name });
  }

  drop(): void {
    const { name } = this.begun() ?? {};
    this.begun.set(undefined);
    if (name !== undefined) this.drafts.drop(KEY, name);
  }

  /** Follows the form. */
  private keep(): void {
    const start = this.begun();
    if (!start) return;
    const sent = this.saving.sent();
    const isOpen = this.form().dirty() || start.value === undefined;
    const changes = isOpen ? this.changesOf(start, this.form().value()) : [];
    const tried = sent === undefined ? this.tried() : this.changesOf(start, sent);
    const mayHaveArrived = tried && (sent !== undefined || this.saving.isUnsure());
    const draft: Draft = {
      changes,
      ...(mayHaveArrived && { tried: { changes: tried, before: this.before() } }),
    };
    untracked(() => {
      if (changes.length > 0) this.drafts.set(KEY, start.name, draft);
      else this.drafts.drop(KEY, start.name);
    });
    // It holds no longer.
    if (this.told && sent !== undefined) this.feedback.dismissToast(this.told);
  }

  private changesOf({ value = {} }: Begun, now: unknown): readonly Change[] {
    return this.select(changesBetween(value, now));
  }

  /** Enters the changes once more; gives what the person should hear of it. */
  private enter(changes: readonly Change[], record: unknown): string | undefined {
    const { open, areSomeOutdated } = openChanges(changes, record);
    for (const change of open) {
      const field = (partAt(this.form, change) as FieldTree<unknown> | undefined)?.();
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
  }

  /** Finds what an earlier save has stored; gives what the person should hear once the list is known. */
  private async search(
    list: RecordList<Found>,
    start: Begun,
    known: Draft | undefined,
  ): Promise<string | undefined> {
    const entered = this.form().value();
    const opening = list.own ? undefined : Promise.resolve(list.known ?? list.load());
    const findNew = newSince({ ...list, known: opening });
    const storing = opening?.then(
      (there) => storedBy(known?.tried, there, list),
      () => undefined,
    );
    // Who saves before the list is here waits for it.
    this.find = async () => {
      const stored = await storing;
      return stored ? newSince({ ...list, own: String(list.idOf(stored)) })() : findNew();
    };
    const there = await opening?.catch(() => undefined);
    const stored = await storing;
    if (!there || this.begun() !== start) return undefined;
    const isUntouched = this.form().value() === entered && !this.form().submitting();
    const isAllThere =
      isUntouched && JSON.stringify(known?.tried?.changes) === JSON.stringify(known?.changes);
    if (stored && !isAllThere) return undefined;
    this.find = findNew;
    this.before.set(there.map((each) => String(list.idOf(each))));
    if (!this.form().submitting()) this.saving.isUnsure.set(false);
    if (!stored) return undefined;
    this.form().reset(start.value);
    return 'What you entered earlier is saved. Please check your list.';
  }
}

function storedBy<Found extends object>(
  last: Try | undefined,
  there: readonly Found[],
  { idOf }: RecordList<Found>,
): Found | undefined {
  const isNew = (each: Found) => !last?.before.includes(String(idOf(each)));
  return last && there.find((each) => isNew(each) && isMadeOf(last.changes, each));
}
