import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { FullCalendarComponent } from './full-calendar.component';

describe('the month calendar', () => {
  let calendar: ComponentFixture<FullCalendarComponent>;
  let display: () => Promise<void>;
  const stored = new Map<string, string>();

  beforeEach(() => {
    let resized: () => void = () => undefined;
    class Layout {
      constructor(callback: () => void) {
        resized = callback;
      }
      observe = vi.fn();
      disconnect = vi.fn();
    }
    vi.stubGlobal('ResizeObserver', Layout);
    display = async () => {
      const frame = element().querySelector('.frame');
      Object.defineProperty(frame, 'offsetWidth', { value: 360 });
      resized();
      await new Promise((done) => setTimeout(done, 5));
      await calendar.whenStable();
    };
    stored.clear();
    TestBed.configureTestingModule({
      providers: [
        {
          provide: LocalStorageService,
          useValue: {
            getItem: (key: string) => stored.get(key),
            removeItem: (key: string) => stored.delete(key),
          },
        },
      ],
    });
  });

  afterEach(() => vi.unstubAllGlobals());

  async function create(inputs: Record<string, unknown>): Promise<string[]> {
    calendar = TestBed.createComponent(FullCalendarComponent);
    for (const [name, value] of Object.entries(inputs)) {
      calendar.componentRef.setInput(name, value);
    }
    const told: string[] = [];
    calendar.componentInstance.onCalendarInit.subscribe(() => told.push('init'));
    calendar.componentInstance.onViewChange.subscribe((view) => told.push(view));
    await calendar.whenStable();
    return told;
  }

  const element = () => calendar.nativeElement as HTMLElement;
  const day = (date: string) => element().querySelector<HTMLElement>(`[data-date="${date}"]`);
  const tap = (date: string) => day(date)?.querySelector('button')?.click();

  it('is drawn once it is displayed, then takes the list view that was left', async () => {
    stored.set('availibilityActiveView', 'list');
    const told = await create({});
    expect(element().querySelector('app-month-grid')).toBeNull();
    expect(told).toEqual([]);
    await display();
    expect(told).toEqual(['init', 'list']);
    expect(stored.size).toBe(0);
  });

  it('marks the new day for who comes back to it in the morning', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 7, 23) });
    try {
      await create({});
      await display();
      const today = () => element().querySelector<HTMLElement>('.today')?.dataset['date'];
      expect(today()).toBe('2026-03-07');
      vi.setSystemTime(new Date(2026, 2, 8, 6));
      document.dispatchEvent(new Event('visibilitychange'));
      await calendar.whenStable();
      expect(today()).toBe('2026-03-08');
    } finally {
      vi.useRealTimers();
    }
  });

  it('stays a month where nothing leads back from a list', async () => {
    stored.set('availibilityActiveView', 'list');
    const told = await create({ isFromMyAlert: true });
    await display();
    expect(told).toEqual(['init']);
  });

  it('tells the days chosen and leaves out those that cannot be', async () => {
    const dateClick = vi.fn();
    await create({
      gotoDate: '2024-03-01',
      selectable: true,
      unselectableDates: ['2024-03-08'],
      dateClick,
    });
    await display();
    ['2024-03-05', '2024-03-08', '2024-03-06', '2024-03-05'].forEach(tap);
    expect(dateClick.mock.calls).toEqual([
      [{ date: new Date(2024, 2, 5), selectedDates: ['2024-03-05'] }],
      [{ date: new Date(2024, 2, 6), selectedDates: ['2024-03-05', '2024-03-06'] }],
      [{ date: new Date(2024, 2, 5), selectedDates: ['2024-03-06'] }],
    ]);
  });

  it('marks the day that alerts open on until it is tapped away', async () => {
    const dateClick = vi.fn();
    await create({
      isFromMyAlert: true,
      gotoDate: new Date(2024, 2, 5),
      selectable: true,
      singleDateSelect: true,
      dateClick,
    });
    await display();
    const marked = () => day('2024-03-05')?.getAttribute('aria-selected');
    expect(marked()).toBe('true');
    tap('2024-03-05');
    tap('2024-03-05');
    await calendar.whenStable();
    expect(marked()).toBe('false');
    expect(dateClick.mock.lastCall).toEqual([{ date: new Date(2024, 2, 5), selectedDates: null }]);
  });

  it('reads out what is drawn on a day', async () => {
    await create({
      gotoDate: '2024-03-01',
      events: [
        { start: '2024-03-05', title: 'Offered' },
        { start: '2024-03-04', end: '2024-03-06', title: 'Travel Assignment' },
      ],
      eventRender: ({ title = '' }) =>
        title === 'Offered' ? { dots: [{ name: title, classes: 'sch-pending' }] } : { text: title },
      dayRender: (date: Date) =>
        date.getDate() === 5 ? { classes: 'vx-triangle', name: 'Available' } : undefined,
    });
    await display();
    expect(day('2024-03-05')?.querySelector('button')?.ariaLabel).toBe(
      '5 March 2024, Tuesday, Available, Offered, Travel Assignment',
    );
  });

  it('gives the month shown, with days around it, to load', async () => {
    await create({ gotoDate: '2024-03-15' });
    expect(calendar.componentInstance.getMonthsStartAndEnd(13)).toEqual({
      start: new Date(2024, 1, 17),
      end: new Date(2024, 3, 13, 23, 59, 59, 999),
    });
  });
});
