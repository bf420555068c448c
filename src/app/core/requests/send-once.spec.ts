import { HttpErrorResponse } from '@angular/common/http';
import { newSince, sendOnce } from './send-once';

const lost = new HttpErrorResponse({ status: 0 });
const refused = new HttpErrorResponse({ status: 400 });

describe('a record that is saved in several tries', () => {
  /** Stores what it is sent, like the platform, and answers each try with the next of these. */
  const setUp = (...answers: ({ stored: boolean; error?: unknown } | undefined)[]) => {
    const records = [{ id: 1, text: 'older' }];
    const open = () => newSince(() => Promise.resolve([...records]), 'id');
    let arrived = open();
    const save = sendOnce({
      arrived: () => arrived(),
      send: (found) => {
        const { stored, error } = answers.shift() ?? { stored: true };
        if (stored && found) records.splice(records.indexOf(found), 1, { ...found });
        else if (stored) records.push({ id: records.length + 1, text: 'new' });
        return error ? Promise.reject(error as Error) : Promise.resolve();
      },
    });
    return { records, save, openAgain: () => (arrived = open()) };
  };

  it.each([
    { when: 'its answer was lost', first: { stored: true, error: lost } },
    { when: 'it never arrived', first: { stored: false, error: lost } },
    { when: 'it was refused', first: { stored: false, error: refused } },
    {
      when: 'the gateway failed',
      first: { stored: true, error: new HttpErrorResponse({ status: 502 }) },
    },
  ])('is there once, beside the older ones, when $when', async ({ first }) => {
    const { records, save } = setUp(first, { stored: false, error: refused });
    await expect(save()).rejects.toBe(first.error);
    await expect(save()).rejects.toBe(refused);
    await save();
    expect(records.map(({ text }) => text)).toEqual(['older', 'new']);
  });

  it('leaves it alone when the same form is opened for another one', async () => {
    const { records, save, openAgain } = setUp(
      { stored: true, error: lost },
      { stored: true, error: lost },
    );
    await expect(save()).rejects.toBe(lost);
    await expect(save()).rejects.toBe(lost);
    openAgain();
    await save();
    expect(records.map(({ text }) => text)).toEqual(['older', 'new', 'new']);
  });
});
