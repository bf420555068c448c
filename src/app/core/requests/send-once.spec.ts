import { HttpErrorResponse } from '@angular/common/http';
import { notSent, platformError, unheard } from './failures';
import { stopWaiting } from './followed';
import { newSince } from './new-since';
import { changeOnce, sendOnce } from './send-once';

const lost = new HttpErrorResponse({ status: 0 });
const refused = new HttpErrorResponse({ status: 400, error: { errorMessage: 'Refused.' } });
const missing = new HttpErrorResponse({ status: 404 });
const gateway = new HttpErrorResponse({ status: 502 });

const fail = async (error: unknown) => {
  await Promise.resolve();
  throw error;
};

describe('a record that is saved in several tries', () => {
  interface Answer {
    readonly stored: boolean;
    readonly error?: HttpErrorResponse;
  }
  /** Stores what it is sent, like the platform, and answers each try with the next of these. */
  const setUp = (...answers: Answer[]) => {
    const records = [{ id: 1, text: 'older' }];
    const network = { isLost: false };
    const load = () => (network.isLost ? fail(lost) : Promise.resolve([...records]));
    const open = () => newSince({ load, idOf: ({ id }) => id, knownBy: (each) => [each.text] });
    let sent: unknown;
    let arrived = open();
    let text = 'new';
    const save = sendOnce({
      arrived: () => arrived(sent),
      send: (found) => {
        sent = { text };
        const { stored, error } = answers.shift() ?? { stored: true };
        if (stored && found) records.splice(records.indexOf(found), 1, { ...found, text });
        else if (stored) records.push({ id: records.length + 1, text });
        return error ? fail(error) : Promise.resolve();
      },
    });
    return {
      save,
      network,
      /** The recruiter enters one of the same kind. */
      enter: (other: string) => records.push({ id: 100, text: other }),
      stored: () => records.map((each) => each.text),
      change: () => (text = 'changed'),
      openAgain: () => (arrived = open()),
    };
  };
  const wordsOf = (save: () => Promise<unknown>) =>
    save().then(
      () => 'saved',
      (error: unknown) => platformError(error).errorMessage ?? error,
    );

  it.each([
    { when: 'its answer was lost', first: { stored: true, error: lost }, said: 'saved' },
    { when: 'the gateway failed', first: { stored: true, error: gateway }, said: 'saved' },
    {
      when: 'it never arrived',
      first: { stored: false, error: lost },
      said: platformError(unheard).errorMessage,
    },
    { when: 'it was refused', first: { stored: false, error: refused }, said: 'Refused.' },
    { when: 'there was no network', first: { stored: false, error: notSent }, said: notSent },
  ])('is there once, beside the older ones, when $when', async ({ first, said }) => {
    const { save, stored } = setUp(first);
    expect(await wordsOf(save)).toEqual(said);
    if (said !== 'saved') expect(await wordsOf(save)).toBe('saved');
    expect(stored()).toEqual(['older', 'new']);
  });

  it('is looked for by the next try, and changed by it', async () => {
    const { save, network, stored, change } = setUp({ stored: true, error: lost });
    network.isLost = true;
    await expect(save()).rejects.toBe(unheard);
    change();
    await expect(save()).rejects.toBe(unheard);
    expect(stored()).toEqual(['older', 'new']);
    network.isLost = false;
    await save();
    expect(stored()).toEqual(['older', 'changed']);
  });

  it('isn’t taken for one that somebody else has entered meanwhile', async () => {
    const { save, enter, stored } = setUp({ stored: false, error: lost });
    const end = save();
    enter('the recruiter’s');
    await expect(end).rejects.toBe(unheard);
    await save();
    expect(stored()).toEqual(['older', 'the recruiter’s', 'new']);
  });

  it('is left as it is when nobody waits for it any more', async () => {
    const { save, stored, change } = setUp({ stored: true, error: lost });
    const end = save();
    stopWaiting();
    change();
    await expect(end).rejects.toBe(unheard);
    expect(stored()).toEqual(['older', 'new']);
  });

  it('is not sent when somebody stops waiting while it is looked for', async () => {
    const { save, stored, network } = setUp({ stored: false, error: lost });
    network.isLost = true;
    await expect(save()).rejects.toBe(unheard);
    network.isLost = false;
    const end = save();
    stopWaiting();
    await expect(end).rejects.toBe(unheard);
    expect(stored()).toEqual(['older']);
  });

  it('leaves it alone when the same form is opened for another one', async () => {
    const { save, stored, network, openAgain } = setUp({ stored: true, error: lost });
    network.isLost = true;
    await expect(save()).rejects.toBe(unheard);
    network.isLost = false;
    openAgain();
    await save();
    expect(stored()).toEqual(['older', 'new', 'new']);
  });
});

it.each([
  { after: 'a lost answer', error: lost, isGone: true, ends: true },
  { after: 'a lost answer', error: lost, isGone: false, ends: unheard },
  { after: '"There is no such one"', error: missing, isGone: true, ends: true },
  { after: 'a refusal', error: refused, isGone: true, ends: refused },
])('ends a delete after $after with what the platform says: gone $isGone', async (row) => {
  let wasSent = false;
  const remove = changeOnce({
    isDone: () => Promise.resolve(wasSent && row.isGone),
    send: () => {
      wasSent = true;
      return fail(row.error);
    },
  });
  expect(await remove().catch((error: unknown) => error)).toBe(row.ends);
});
