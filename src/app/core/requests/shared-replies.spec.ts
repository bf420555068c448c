import { TestBed } from '@angular/core/testing';
import { concat, defer, firstValueFrom, NEVER, type Observable, of } from 'rxjs';
import { stopWaiting } from './followed';
import { SharedReplies } from './shared-replies';

it('asks for a list once, but again when somebody has stopped waiting, or has got an empty one', async () => {
  const replies = TestBed.inject(SharedReplies);
  const answers: Observable<string[]>[] = [
    NEVER,
    NEVER,
    of([]),
    concat(of(['Nursing']), NEVER),
    of([]),
  ];
  const ask = () => defer(() => answers.shift() ?? NEVER);
  replies.once('careers', ask).subscribe().unsubscribe();
  // Another part of the screen goes on waiting.
  replies.once('careers', ask).subscribe();
  stopWaiting();
  expect(await firstValueFrom(replies.once('careers', ask))).toEqual([]);
  expect(await firstValueFrom(replies.once('careers', ask))).toEqual(['Nursing']);
  expect(await firstValueFrom(replies.once('careers', ask))).toEqual(['Nursing']);
});
