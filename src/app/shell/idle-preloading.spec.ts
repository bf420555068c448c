import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NetworkStatus } from '@app/core/device/network-status';
import { Subject } from 'rxjs';
import { IdlePreloading } from './idle-preloading';

describe('screens that nobody has asked for yet', () => {
  const isAmple = vi.fn();
  const asked: string[] = [];

  beforeEach(() => {
    vi.useFakeTimers();
    isAmple.mockReturnValue(true);
    asked.length = 0;
    TestBed.configureTestingModule({
      providers: [provideRouter([]), { provide: NetworkStatus, useValue: { isAmple } }],
    });
  });
  afterEach(() => vi.useRealTimers());

  /** Gives back what ends the download. */
  function announce(name: string): Subject<void> {
    const file = new Subject<void>();
    const load = () => (asked.push(name), file);
    TestBed.inject(IdlePreloading).preload({}, load).subscribe();
    return file;
  }
  const pause = () => vi.advanceTimersByTimeAsync(5000);

  it('come one after the other, also those that an area names once it is there', async () => {
    const area = announce('area');
    await pause();
    const list = announce('list');
    announce('details');
    await pause();
    expect(asked).toEqual(['area', 'list']);
    list.complete();
    area.complete();
    await pause();
    expect(asked).toEqual(['area', 'list', 'details']);
  });

  it('are left out while the network is slow', async () => {
    isAmple.mockReturnValue(false);
    announce('area');
    await pause();
    isAmple.mockReturnValue(true);
    announce('area again');
    await pause();
    expect(asked).toEqual(['area again']);
  });
});
