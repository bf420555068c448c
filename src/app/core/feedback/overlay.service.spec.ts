import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { OverlayService } from './overlay.service';
import { OverlayControllers } from './overlay-controllers';

describe(OverlayService.name, () => {
  let sheets: { isConnected: boolean; dismiss: () => Promise<boolean> }[];
  let overlays: OverlayService;

  const sheet = (dismiss: 'closes' | 'is closing already' | 'refuses') => {
    const it = {
      isConnected: true,
      dismiss: () => {
        if (dismiss !== 'refuses') {
          it.isConnected = false;
          sheets = sheets.filter((each) => each !== it);
        }
        return Promise.resolve(dismiss === 'closes');
      },
    };
    return it;
  };

  beforeEach(() => {
    const modals = () => Promise.resolve({ getTop: () => Promise.resolve(sheets.at(-1)) });
    TestBed.configureTestingModule({
      providers: [provideRouter([]), { provide: OverlayControllers, useValue: { modals } }],
    });
    overlays = TestBed.inject(OverlayService);
  });

  it('closes every sheet, also below one that is closing already', async () => {
    sheets = [sheet('closes'), sheet('closes'), sheet('is closing already')];
    const left = await new Promise((done) => {
      void overlays.closeAllOpenModals(() => done(sheets.length));
    });
    expect(left).toBe(0);
  });

  it('goes no further when a sheet refuses to close', async () => {
    sheets = [sheet('closes'), sheet('refuses'), sheet('closes')];
    const done = vi.fn();
    expect(await overlays.closeAllOpenModals(done)).toBe(false);
    expect(done).not.toHaveBeenCalled();
    expect(sheets).toHaveLength(2);
  });
});
