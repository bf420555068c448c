import { TestBed } from '@angular/core/testing';
import { OverlayControllers } from './overlay-controllers';
import { Toasts } from './toasts';

/** A message that notes what happens to it. */
function overlay() {
  const events: string[] = [];
  return {
    events,
    present: () => Promise.resolve(events.push('shown')),
    dismiss: () => Promise.resolve(events.push('closed')),
  };
}

describe(Toasts.name, () => {
  const create = vi.fn();
  let toasts: Toasts;

  beforeEach(() => {
    create.mockReset();
    const controllers = { toasts: () => Promise.resolve({ create }) };
    TestBed.configureTestingModule({
      providers: [{ provide: OverlayControllers, useValue: controllers }],
    });
    toasts = TestBed.inject(Toasts);
  });

  it('lets an error go that was there to be read when the person goes on', async () => {
    vi.useFakeTimers({ toFake: ['performance'] });
    const [seen, fleeting, fresh] = [overlay(), { ...overlay(), duration: 5000 }, overlay()];
    create.mockResolvedValueOnce(seen).mockResolvedValueOnce(fleeting).mockResolvedValueOnce(fresh);
    await toasts.show({ message: 'Wrong code' });
    await toasts.show({ message: 'Copied' });
    vi.advanceTimersByTime(2500);
    await toasts.show({ message: 'No such file' });
    const last = () => [seen, fleeting, fresh].map(({ events }) => events.at(-1));
    toasts.dismissSeenToasts();
    expect(last()).toEqual(['closed', 'shown', 'shown']);
    // A tap that came with the last one asks for something else.
    toasts.dismissToasts(performance.now());
    expect(last()).toEqual(['closed', 'closed', 'shown']);
    // Half a second later it is meant: what it asks for may end well below the old words.
    vi.advanceTimersByTime(500);
    toasts.dismissToasts(performance.now());
    expect(last()).toEqual(['closed', 'closed', 'closed']);
    vi.useRealTimers();
  });
});
