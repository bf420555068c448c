import { TestBed } from '@angular/core/testing';
import { askAnew, leaveWhatWasAsked } from '../navigation/asked-here';
import { FeedbackService } from './feedback.service';
import { OverlayControllers } from './overlay-controllers';

/** An overlay that is up once `shown` resolves, and notes what happens to it. */
function overlay(shown: Promise<void> = Promise.resolve()) {
  const events: string[] = [];
  return {
    events,
    classList: { add: vi.fn(), remove: vi.fn() },
    querySelector: () => null,
    present: () => shown.then(() => void events.push('shown')),
    dismiss: () => Promise.resolve(events.push('closed')),
    remove: () => events.push('dropped'),
    onDidDismiss: () => new Promise(() => undefined),
  };
}

describe(FeedbackService.name, () => {
  const create = vi.fn();
  const controller = () => Promise.resolve({ create });
  let feedback: FeedbackService;

  beforeEach(() => {
    create.mockReset();
    const controllers = {
      actionSheets: controller,
      alerts: controller,
      loaders: controller,
      toasts: controller,
    };
    TestBed.configureTestingModule({
      providers: [{ provide: OverlayControllers, useValue: controllers }],
    });
    feedback = TestBed.inject(FeedbackService);
  });

  it('never shows a loader whose call has ended before it was made', async () => {
    const loader = overlay();
    create.mockResolvedValue(loader);
    const presented = feedback.presentLoader();
    feedback.dismissLoader();
    await presented;
    expect(loader.events).toEqual(['dropped']);
  });

  it('shows none any more for which somebody was to wait a while first', async () => {
    vi.useFakeTimers();
    const presented = feedback.presentLoader('', { after: 400 });
    feedback.dismissLoader();
    await vi.advanceTimersByTimeAsync(400);
    await presented;
    expect(create).not.toHaveBeenCalled();
    vi.useRealTimers();
  });

  it('closes a loader that was still coming up when its call ended', async () => {
    let comeUp: () => void = () => undefined;
    const loader = overlay(new Promise((resolve) => (comeUp = resolve)));
    create.mockResolvedValue(loader);
    const presented = feedback.presentLoader();
    await vi.waitFor(() => expect(create).toHaveBeenCalled());
    feedback.dismissLoader();
    comeUp();
    await presented;
    await vi.waitFor(() => expect(loader.events.slice(-2)).toEqual(['shown', 'closed']));
  });

  it('closes the loaders of all calls when one has ended', async () => {
    const loaders = [overlay(), overlay()];
    create.mockImplementation(() => Promise.resolve(loaders[create.mock.calls.length - 1]));
    await Promise.all([feedback.presentLoader(), feedback.presentLoader()]);
    feedback.dismissLoader();
    await vi.waitFor(() =>
      expect(loaders.map(({ events }) => events)).toEqual([
        ['shown', 'closed'],
        ['shown', 'closed'],
      ]),
    );
  });

  it('offers no "Delete" above the page to which the person has gone back meanwhile', async () => {
    const asked = feedback.askForChange('Texas');
    leaveWhatWasAsked();
    askAnew();
    expect(await asked).toBeUndefined();
    expect(create).not.toHaveBeenCalled();
  });

  it('tells of the lost network again at a tap that comes while the notice still fades', async () => {
    let fade: () => void = () => undefined;
    const isFading = new Promise<void>((resolve) => (fade = resolve));
    create.mockImplementation(() =>
      Promise.resolve({ ...overlay(), onWillDismiss: () => isFading }),
    );
    feedback.noInternetConnectionAlert();
    await vi.waitFor(() => expect(create).toHaveBeenCalledTimes(1));
    feedback.noInternetConnectionAlert();
    fade();
    await new Promise((resolve) => setTimeout(resolve));
    document.dispatchEvent(new Event('click'));
    feedback.tellNetworkLost();
    await vi.waitFor(() => expect(create).toHaveBeenCalledTimes(2));
  });

  it('lets an error go that was there to be read when the person goes on', async () => {
    vi.useFakeTimers({ toFake: ['performance'] });
    const [seen, fleeting, fresh] = [overlay(), { ...overlay(), duration: 5000 }, overlay()];
    create.mockResolvedValueOnce(seen).mockResolvedValueOnce(fleeting).mockResolvedValueOnce(fresh);
    await feedback.presentErrorToast({ msg: 'Wrong code' });
    await feedback.presentToast('Copied');
    vi.advanceTimersByTime(2500);
    await feedback.presentErrorToast({ msg: 'No such file' });
    const last = () => [seen, fleeting, fresh].map(({ events }) => events.at(-1));
    feedback.dismissSeenToasts();
    expect(last()).toEqual(['closed', 'shown', 'shown']);
    // A tap that came with the last one asks for something else.
    feedback.dismissToasts(performance.now());
    expect(last()).toEqual(['closed', 'closed', 'shown']);
    vi.useRealTimers();
  });

  const okay = [{ text: 'Okay', role: 'cancel', cssClass: 'single-btn' }];
  it.each([
    {
      given: undefined,
      shown: { header: 'Success', cssClass: ['app-alert', 'hide-message'], buttons: okay },
    },
    {
      given: { message: 'Hi', hiderHeader: true, cssClass: 'app-alert custom-alert' },
      shown: { header: '', cssClass: ['app-alert', 'hide-title'], buttons: okay },
    },
    {
      given: {
        header: 'Day',
        message: 'Hi',
        cssClass: 'myschedule-availability-popup',
        buttons: [{ text: 'Go', cssClass: 'wide' }],
      },
      shown: {
        header: 'Day',
        cssClass: ['app-alert', 'myschedule-availability-popup'],
        buttons: [{ text: 'Go', cssClass: 'wide single-btn' }],
      },
    },
    {
      given: { message: 'Hi', buttons: ['No', 'Yes'] },
      shown: { header: 'Success', cssClass: ['app-alert'], buttons: ['No', 'Yes'] },
    },
  ])('shows an alert of $given as $shown', async ({ given, shown }) => {
    create.mockResolvedValue(overlay());
    await feedback.presentAlert(given);
    expect(create).toHaveBeenCalledWith(expect.objectContaining(shown));
  });
});
