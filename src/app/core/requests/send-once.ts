import { HttpErrorResponse } from '@angular/common/http';
import { type WritableSignal, signal } from '@angular/core';
import { follow } from '../device/network-status';
import { gaveUp } from '../feedback/way-back';
import { type PlatformError, noAnswer, notSent, platformError } from './http-params';

export interface SendSteps<Reply, Found, Given extends unknown[] = []> {
  /**
   * Looks for what the last try may have stored; fails while nobody can tell. Something that was there before the
   * first try never counts: see `newSince`. Without it, silence stays silence.
   */
  readonly arrived?: (...given: Given) => Promise<Found | undefined>;
  /** Gets what has arrived already: to change it, to add what is still missing, or to leave it at that. */
  readonly send: (arrived: Found | undefined, ...given: Given) => Promise<Reply>;
}

export interface Sending<Reply, Given extends unknown[] = []> {
  /** One try. Fails with the platform's refusal, or with words for what is known of it: see `notKnownYet`. */
  (...given: Given): Promise<Reply>;
  /**
   * Whether the last try has arrived, however it ended and whoever has given it up. While nobody can tell, it looks
   * again whenever there may be a network, and ends when somebody can; never, once the session has ended. `tellLost`:
   * it hasn't, and the person has gone on in doubt.
   */
  readonly hasArrived: (tellLost?: () => unknown) => Promise<boolean>;
  /** Something was sent of which nobody knows whether it has arrived: the next try looks first. */
  readonly isUnsure: WritableSignal<boolean>;
}

let people = 0;

/** The session has ended: nobody waits any more for what was sent in it. */
export function stopLooking(): void {
  people++;
}

/** Milliseconds after which a network may be back that the device hasn't missed: in a lift, behind a door. */
const LOOK_AGAIN = 5000;

const silence = (errorMessage: string) =>
  new HttpErrorResponse({
    status: 504,
    error: { errorCode: 'no_answer', errorMessage } satisfies PlatformError,
  });

/** Nobody can tell yet. Like the other two it's a failure that has its words: whoever tells a failure tells them. */
export const notKnownYet = silence(
  'No answer came. We can’t tell yet whether this has arrived, and look again as soon as there is a connection.',
);
export /** What `hasArrived` has found out, for who was told that nobody knows. */
const notArrived = silence('This didn’t reach us: the connection broke off. Please try again.');
const unheard: unknown = silence(
  'No answer came, so we can’t tell whether this has arrived. Please try again.',
);

/** The platform itself has spoken, if only to refuse. Everything else says nothing of what it has stored. */
export function isAnswer(error: unknown): boolean {
  return error instanceof HttpErrorResponse && error.status >= 400 && error.status < 500;
}

/**
 * The way of everything that a person sends off: it may be tried again and yet reaches the platform once. Each try
 * ends in one of three ways: it has arrived, it has not, nobody can tell yet.
 *
 *     private readonly save = sendOnce({
 *       arrived: newSince({ load: () => this.loadSchools(), idOf: ({ id }) => id }), // asked after silence
 *       send: (arrived) => this.saveSchool({ ...this.school(), id: arrived?.id ?? null }),
 *     });
 *
 *     try {
 *       await this.save();                                      // it has arrived
 *     } catch (error) {
 *       // It has not, or nobody can tell yet: the words say which.
 *       if (!(await this.responses.tellAndFollow(error, this.save))) return;
 *     }
 *     this.tellThatItIsSaved();
 *
 * A form gives the same steps to `saveWith`, which does the rest. A delete, a switch or an answer changes what is
 * there: `changeOnce`. What a try is about can be handed to it: `save(school)` reaches both steps. No notice of a lost
 * network is shown meanwhile, and no loader closed: `wait.wrap(defer(() => this.save()))` covers all of it.
 */
export function sendOnce<Reply, Found = never, Given extends unknown[] = []>({
  arrived,
  send,
}: SendSteps<Reply, Found, Given>): Sending<Reply, Given> {
  const isUnsure = signal(false);
  let last: { readonly given: Given; readonly end: Promise<unknown> } | undefined;

  /** What is found isn't remembered: a page that Ionic keeps may have begun another record meanwhile. */
  const look = async (given: Given): Promise<Found | undefined> => {
    try {
      return await arrived?.(...given);
    } catch (error) {
      throw isAnswer(error) ? error : notKnownYet;
    }
  };
  const deliver = async (found: Found | undefined, given: Given): Promise<Reply> => {
    const wasUnsure = isUnsure();
    // From now on: whoever stops waiting may try again before this one ends.
    isUnsure.set(true);
    try {
      const reply = await send(found, ...given);
      isUnsure.set(false);
      return reply;
    } catch (error) {
      if (isAnswer(error) || error === notSent) isUnsure.set(wasUnsure);
      throw error;
    }
  };
  const attempt = async (given: Given): Promise<Reply> => {
    const known = isUnsure() ? await look(given) : undefined;
    try {
      return await deliver(known, given);
    } catch (error) {
      if (isAnswer(error) || error === notSent) throw error;
      if (error === gaveUp) throw unheard;
      // That something is there tells nothing of its latest change. It can be sent again.
      if (!arrived || known !== undefined || hasWords(error)) throw inWords(error, unheard);
      const found = await look(given);
      // It may still be on its way: the next try looks once more.
      if (found === undefined) throw inWords(error, notArrived);
      return deliver(found, given).catch((failure: unknown) => {
        throw inWords(failure, unheard);
      });
    }
  };
  const hasArrived = async (tellLost?: () => unknown): Promise<boolean> => {
    const person = people;
    const tried = last;
    const end = await tried?.end.then(
      () => true,
      (error: unknown) => error === notKnownYet && undefined,
    );
    if (end !== undefined || !tried) return end ?? false;
    for (;;) {
      await networkMayBeBack();
      if (person !== people) return new Promise(() => undefined);
      if (tried !== last) return hasArrived(tellLost);
      const found = await follow(() => look(tried.given)).catch((error: unknown) => error);
      if (found === notKnownYet) continue;
      const isThere = found !== undefined && !isAnswer(found);
      if (!isThere) tellLost?.();
      return isThere;
    }
  };
  const sending = (...given: Given): Promise<Reply> => {
    const end = follow(() => attempt(given));
    last = { given, end };
    return end;
  };
  return Object.assign(sending, { hasArrived, isUnsure });
}

/** The platform says that it has failed, and the person is to hear so. */
const hasWords = (error: unknown) =>
  error !== noAnswer && Boolean(platformError(error).errorMessage);

/** A call that was cut off says nothing by itself. */
function inWords(error: unknown, words: unknown): unknown {
  const isSilent = error instanceof HttpErrorResponse && error !== notSent && !hasWords(error);
  return isSilent ? words : error;
}

interface ChangeSteps<Reply, Given extends unknown[]> {
  /** Whether it stands as it is wanted now, whoever has brought that about. */
  readonly isDone: (...given: Given) => Promise<boolean>;
  readonly send: (...given: Given) => Promise<Reply>;
}

/**
 * `sendOnce` for a change of what is there: a delete, a switch, an answer. "There is no such reference" is no failure
 * for who wants it gone, so a refusal makes it look, too. Gives `true` where it was done already.
 */
export function changeOnce<Reply, Given extends unknown[] = []>({
  isDone,
  send,
}: ChangeSteps<Reply, Given>): Sending<Reply | true, Given> {
  return sendOnce({
    arrived: async (...given: Given) => (await isDone(...given)) || undefined,
    send: async (done: true | undefined, ...given: Given) => {
      if (done) return done;
      try {
        return await send(...given);
      } catch (error) {
        if (isAnswer(error) && (await isDone(...given).catch(() => false))) return true;
        throw error;
      }
    },
  });
}

/** When the device says so; and after a while, for it doesn't notice everything. */
function networkMayBeBack(): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      removeEventListener('online', end);
      resolve();
    };
    const timer = setTimeout(end, LOOK_AGAIN);
    addEventListener('online', end);
  });
}

/** The list into which a new record comes. */
export interface RecordList<Found extends object> {
  readonly load: () => Promise<readonly Found[]>;
  readonly idOf: (record: Found) => unknown;
  /** As it is loaded for the form already. */
  readonly known?: readonly Found[] | Promise<readonly Found[]> | undefined;
  /** That of the record in the form; none for a new one. */
  readonly own?: string | number | null | undefined;
}

/**
 * For `arrived`: the form's own record, or the new one: what wasn't in the list when the form was opened. That is
 * loaded at once for it, beside whatever else the form needs, and again when an answer was lost.
 */
export function newSince<Found extends object>({
  load,
  idOf,
  known,
  own,
}: RecordList<Found>): () => Promise<Found | undefined> {
  const id = (each: Found) => String(idOf(each));
  if (own) return async () => (await load()).find((each) => id(each) === String(own));
  const first = Promise.resolve(known ?? load()).then(
    (list) => new Set(list.map(id)),
    () => undefined,
  );
  return async () => {
    const before = await first;
    // Nobody can tell then which of them is new: better one twice than another one lost.
    return before && (await load()).find((each) => !before.has(id(each)));
  };
}
