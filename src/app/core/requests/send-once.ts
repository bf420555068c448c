import { HttpErrorResponse } from '@angular/common/http';
import { type WritableSignal, signal } from '@angular/core';
import { gaveUp } from '../feedback/way-back';
import { awaitOutcome, follow } from './followed';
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

/** Somebody has signed in or out: nobody waits any more for what was sent before. */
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
/** What `hasArrived` has found out, for who was told that nobody knows. */
export const notArrived = silence(
  'This didn’t reach us: the connection broke off. Please try again.',
);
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
 *     // Fails when it has not arrived, or nobody can tell yet: the words say which. `ChangeSending` tells them.
 *     if (await this.changes.send(this.save)) this.tellThatItIsSaved();
 *
 * A form gives the same steps to `saveWith`, which does the rest. A delete, a switch or an answer changes what is
 * there: `changeOnce`. What a try is about can be handed to it: `save(school)` reaches both steps. No notice of a lost
 * network is shown meanwhile, and no loader closed: `wait.wrap(defer(() => this.save()))` covers all of it.
 */
export function sendOnce<Reply, Found = never, Given extends unknown[] = []>(
  steps: SendSteps<Reply, Found, Given>,
): Sending<Reply, Given> {
  const tries = new Tries(steps);
  return Object.assign((...given: Given) => tries.begin(given), {
    hasArrived: (tellLost?: () => unknown) => tries.hasArrived(tellLost),
    isUnsure: tries.isUnsure,
  });
}

interface Try<Given> {
  readonly given: Given;
  readonly person: number;
}

/** Never ends once that person's session has: whoever has signed in since hears and sends nothing of it. */
async function stillHere({ person }: Try<unknown>): Promise<void> {
  if (person !== people) await new Promise(() => undefined);
}

/** All tries to send one thing. */
class Tries<Reply, Found, Given extends unknown[]> {
  readonly isUnsure = signal(false);
  private last: (Try<Given> & { readonly end: Promise<unknown> }) | undefined;

  constructor(private readonly steps: SendSteps<Reply, Found, Given>) {}

  begin(given: Given): Promise<Reply> {
    const tried = { given, person: people };
    const end = awaitOutcome(() => follow(() => this.attempt(tried)));
    this.last = { ...tried, end };
    return end.finally(() => stillHere(tried));
  }

  async hasArrived(tellLost?: () => unknown): Promise<boolean> {
    const { last } = this;
    if (!last) return false;
    const end = await last.end.then(
      () => true,
      (error: unknown) => error === notKnownYet && undefined,
    );
    await stillHere(last);
    if (end !== undefined) return end;
    const isThere = await awaitOutcome(() => this.lookFor(last));
    await stillHere(last);
    if (isThere === undefined) return this.hasArrived(tellLost);
    if (!isThere) tellLost?.();
    return isThere;
  }

  /** Until somebody can tell; none when another try, or another person, has come in between. */
  private async lookFor(tried: Try<Given>): Promise<boolean | undefined> {
    for (;;) {
      await networkMayBeBack();
      if (tried !== this.last || tried.person !== people) return undefined;
      const found = await follow(() => this.look(tried.given)).catch((error: unknown) => error);
      if (found !== notKnownYet) return found !== undefined && !isAnswer(found);
    }
  }

  private async attempt(tried: Try<Given>): Promise<Reply> {
    const known = this.isUnsure() ? await this.look(tried.given) : undefined;
    try {
      return await this.deliver(known, tried);
    } catch (error) {
      const isKnown = isAnswer(error) || error === notSent;
      if (isKnown) throw error;
      if (error === gaveUp) throw unheard;
      // That something is there tells nothing of its latest change. It can be sent again.
      const isChange = known !== undefined;
      if (!this.steps.arrived || isChange || hasWords(error)) throw inWords(error, unheard);
      return this.goOnAfterSilence(error, tried);
    }
  }

  private async goOnAfterSilence(error: unknown, tried: Try<Given>): Promise<Reply> {
    const found = await this.look(tried.given);
    // It may still be on its way: the next try looks once more.
    if (found === undefined) throw inWords(error, notArrived);
    return this.deliver(found, tried).catch((failure: unknown) => {
      throw inWords(failure, unheard);
    });
  }

  private async deliver(found: Found | undefined, tried: Try<Given>): Promise<Reply> {
    if (tried.person !== people) throw unheard;
    const wasUnsure = this.isUnsure();
    // From now on: whoever stops waiting may try again before this one ends.
    this.isUnsure.set(true);
    try {
      const reply = await this.steps.send(found, ...tried.given);
      this.isUnsure.set(false);
      return reply;
    } catch (error) {
      if (isAnswer(error) || error === notSent) this.isUnsure.set(wasUnsure);
      throw error;
    }
  }

  /** What is found isn't remembered: a page that Ionic keeps may have begun another record meanwhile. */
  private async look(given: Given): Promise<Found | undefined> {
    try {
      return await this.steps.arrived?.(...given);
    } catch (error) {
      throw isAnswer(error) ? error : notKnownYet;
    }
  }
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
