import { TestBed } from '@angular/core/testing';
import { defer, NEVER } from 'rxjs';
import { gaveUp, notBegun } from '../requests/failures';
import { readNewest } from '../requests/over-newest';
import { OverlayControllers } from './overlay-controllers';
import { WayOut } from './way-out';

it('leads out of all that somebody waits for with one tap', async () => {
  vi.useFakeTimers();
  const toast = { present: vi.fn(), dismiss: vi.fn() };
  const create = vi.fn<(options: { buttons: { handler(): void }[] }) => Promise<typeof toast>>();
  create.mockResolvedValue(toast);
  const toasts = () => Promise.resolve({ create });
  TestBed.configureTestingModule({
    providers: [{ provide: OverlayControllers, useValue: { toasts } }],
  });
  const wayOut = TestBed.inject(WayOut);
  const failures: unknown[] = [];
  const error = (failure: unknown) => failures.push(failure);
  wayOut.from(wayOut.from(NEVER)).subscribe({ error });
  wayOut.from(NEVER).subscribe({ error });
  // A save that has only read so far says so itself.
  wayOut.from(defer(() => readNewest(NEVER))).subscribe({ error });
  await vi.advanceTimersByTimeAsync(6000);
  expect(create).toHaveBeenCalledOnce();
  create.mock.lastCall?.[0].buttons[0]?.handler();
  await vi.advanceTimersByTimeAsync(6000);
  expect(failures).toEqual([notBegun, gaveUp, gaveUp]);
  expect(toast.dismiss).toHaveBeenCalled();
  expect(create).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
