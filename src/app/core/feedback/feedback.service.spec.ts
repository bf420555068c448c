import { TestBed } from '@angular/core/testing';
import { askAnew, leaveWhatWasAsked } from '../navigation/asked-here';
import { FeedbackService } from './feedback.service';
import { OverlayControllers } from './overlay-controllers';

const overlay = () => ({
  querySelector: () => null,
  present: () => Promise.resolve(),
  onDidDismiss: () => new Promise(() => undefined),
});

describe(FeedbackService.name, () => {
  const create = vi.fn();
  const controller = () => Promise.resolve({ create });
  let feedback: FeedbackService;

  beforeEach(() => {
    create.mockReset();
    const controllers = { actionSheets: controller, alerts: controller };
    TestBed.configureTestingModule({
      providers: [{ provide: OverlayControllers, useValue: controllers }],
    });
    feedback = TestBed.inject(FeedbackService);
  });

  it('offers no "Delete" above the page to which the person has gone back meanwhile', async () => {
    const asked = feedback.askForChange('Texas');
    leaveWhatWasAsked();
    askAnew();
    expect(await asked).toBeUndefined();
    expect(create).not.toHaveBeenCalled();
  });

  it('asks a question once, though it is wanted twice before it stands there', async () => {
    create.mockResolvedValue(overlay());
    void feedback.ask({ message: 'Submit?', no: 'No', yes: 'Yes' });
    expect(await feedback.ask({ message: 'Submit?', no: 'No', yes: 'Yes' })).toBe(false);
    await vi.waitFor(() => expect(create).toHaveBeenCalledOnce());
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
