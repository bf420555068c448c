import { TestBed } from '@angular/core/testing';
import { Loaders } from './loaders';
import { OverlayControllers } from './overlay-controllers';

/** A loader that is up once `shown` resolves, and notes what happens to it. */
function overlay(shown: Promise<void> = Promise.resolve()) {
  const events: string[] = [];
  return {
    events,
    present: () => shown.then(() => void events.push('shown')),
    dismiss: () => Promise.resolve(events.push('closed')),
    remove: () => events.push('dropped'),
  };
}

describe(Loaders.name, () => {
  const create = vi.fn();
  let loaders: Loaders;

  beforeEach(() => {
    create.mockReset();
    const controllers = { loaders: () => Promise.resolve({ create }) };
    TestBed.configureTestingModule({
      providers: [{ provide: OverlayControllers, useValue: controllers }],
    });
    loaders = TestBed.inject(Loaders);
  });

  it('never shows a loader whose call has ended before it was made', async () => {
    const loader = overlay();
    create.mockResolvedValue(loader);
    const presented = loaders.presentLoader();
    loaders.dismissLoader();
    await presented;
    expect(loader.events).toEqual(['dropped']);
  });

  it('shows none any more for which somebody was to wait a while first', async () => {
    vi.useFakeTimers();
    const presented = loaders.presentLoader('', { after: 400 });
    loaders.dismissLoader();
    await vi.advanceTimersByTimeAsync(400);
    await presented;
    expect(create).not.toHaveBeenCalled();
    vi.useRealTimers();
  });

  it('closes a loader that was still coming up when its call ended', async () => {
    let comeUp: () => void = () => undefined;
    const loader = overlay(new Promise((resolve) => (comeUp = resolve)));
    create.mockResolvedValue(loader);
    const presented = loaders.presentLoader();
    await vi.waitFor(() => expect(create).toHaveBeenCalled());
    loaders.dismissLoader();
    comeUp();
    await presented;
    await vi.waitFor(() => expect(loader.events.slice(-2)).toEqual(['shown', 'closed']));
  });

  it('closes the loaders of all calls when one has ended', async () => {
    const both = [overlay(), overlay()];
    create.mockImplementation(() => Promise.resolve(both[create.mock.calls.length - 1]));
    await Promise.all([loaders.presentLoader(), loaders.presentLoader()]);
    loaders.dismissLoader();
    await vi.waitFor(() =>
      expect(both.map(({ events }) => events)).toEqual([
        ['shown', 'closed'],
        ['shown', 'closed'],
      ]),
    );
  });
});
