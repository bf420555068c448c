import { of } from 'rxjs';
import { changeOnce } from './change-once';
import { orFailOnNo } from './reply-rules';
import type { PrnSubmittalStatusRecord } from './shift-records';
import { isGivenUp } from './shift-status-rules';

const withdrawal = (reply: string, submittalStatus: string) =>
  changeOnce({
    look: () =>
      of({ orderStatus: 'CONFIRMATION_PENDING', submittalStatus } as PrnSubmittalStatusRecord),
    isDone: isGivenUp,
    send: () => orFailOnNo(of(reply)),
  });

it.each([
  { reply: '', standing: 'CANDIDATE_CONFIRMED', isDone: true },
  { reply: 'false', standing: 'CANCELLED', isDone: true },
  { reply: 'false', standing: 'CANDIDATE_CONFIRMED', isDone: false },
])('takes "$reply" for done: $isDone, while the shift is $standing', async (given) => {
  const { send, hasArrived } = withdrawal(given.reply, given.standing);
  expect(await send(undefined).catch(() => false)).toBe(given.isDone);
  expect(await hasArrived()).toBe(given.isDone);
});
