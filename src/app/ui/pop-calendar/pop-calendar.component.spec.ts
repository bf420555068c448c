import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { formatDate } from '@app/core/calculations';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { MonthYearPickerComponent } from './month-year-picker.component';
import { PopCalenderComponent } from './pop-calendar.component';

describe('the popover calendar', () => {
  const presentToast = vi.fn();
  let calendar: ComponentFixture<PopCalenderComponent>;
  let results: unknown[];

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2024, 2, 2), toFake: ['Date'] });
    TestBed.configureTestingModule({
      providers: [provideIonicAngular(), { provide: FeedbackService, useValue: { presentToast } }],
    });
    presentToast.mockClear();
    results = [];
  });

  afterEach(() => vi.useRealTimers());

  async function open(inputs: Record<string, unknown>): Promise<void> {
    calendar = TestBed.createComponent(PopCalenderComponent);
    const popover = Object.assign(document.createElement('ion-popover'), {
      dismiss: (result: unknown) => Promise.resolve(results.push(result) > 0),
    });
    popover.append(calendar.nativeElement as HTMLElement);
    for (const [name, value] of Object.entries(inputs)) {
      calendar.componentRef.setInput(name, value);
    }
    await calendar.whenStable();
  }

  function find<T extends HTMLElement>(selector: string): T[] {
    return [...(calendar.nativeElement as HTMLElement).querySelectorAll<T>(selector)];
  }

  async function tap(...days: string[]): Promise<void> {
    for (const day of days) find(`[data-date="${day}"] button`)[0]?.click();
    await calendar.whenStable();
  }

  async function save(): Promise<void> {
    find('.app-actions button')[1]?.click();
    await calendar.whenStable();
  }

  async function switchRange(checked: boolean): Promise<void> {
    find('ion-toggle')[0]?.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
    await calendar.whenStable();
  }

  const chosen = () => find('[aria-selected="true"]').map((cell) => cell.dataset['date']);
  const saved = () => (results[0] as Date[]).map((date) => formatDate(date));

  it('opens on the day of the field and hands back the one tapped', async () => {
    await open({ objConfig: { inputDate: '2024-03-05' } });
    expect(chosen()).toEqual(['2024-03-05']);
    await save();
    expect(results).toEqual([]);
    await tap('2024-03-01');
    await save();
    expect(results).toEqual([{ date: new Date(2024, 2, 1) }]);
  });

  it('opens on the first month that has a choice when the day of the field is long past', async () => {
    await open({ selectedDates: '2023-11-20' });
    await tap('2024-03-04');
    await save();
    expect(results).toEqual([new Date(2024, 2, 4)]);
    find('.months button')[0]?.click();
    await calendar.whenStable();
    expect(find('.current')[0]?.textContent).toContain('February 2024');
  });

  it('offers no day before today without a first day', async () => {
    await open({ selectedDates: ['03/05/2024', '2024-03-09'], isMultiselect: true });
    await tap('2024-03-01', '2024-03-02', '2024-03-05');
    await save();
    expect(saved()).toEqual(['2024-03-09', '2024-03-02']);
  });

  it('hands back every day of a range, tapped in any order, and no half one', async () => {
    await open({ isMultiselect: true, showRangeCheckbox: true });
    await tap('2024-03-20');
    await switchRange(true);
    expect(chosen()).toEqual([]);
    await tap('2024-03-11');
    await save();
    expect(presentToast).toHaveBeenCalledOnce();
    expect(results).toEqual([]);
    await tap('2024-03-09');
    await save();
    expect(saved()).toEqual(['2024-03-09', '2024-03-10', '2024-03-11']);
  });
});

it.each([
  ['2019-06-30', '2019-06-01'],
  ['2024-05-31', '2024-03-01'],
  ['1980-01-01', '1984-03-02'],
])('The wheels lead from %s to %s where only past days can be chosen', async (value, day) => {
  const dismiss = vi.fn();
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe = vi.fn();
      disconnect = vi.fn();
    },
  );
  TestBed.configureTestingModule({
    providers: [provideIonicAngular(), { provide: IonModalToken, useValue: { dismiss } }],
  });
  const wheels = TestBed.createComponent(MonthYearPickerComponent);
  const inputs = { value, minDate: '1984-03-02', maxDate: '2024-03-02' };
  for (const [name, input] of Object.entries(inputs)) wheels.componentRef.setInput(name, input);
  await wheels.whenStable();
  const set = (wheels.nativeElement as HTMLElement).querySelector('app-custom-buttons button');
  (set as HTMLButtonElement).click();
  await vi.waitFor(() => expect(dismiss).toHaveBeenCalledOnce());
  expect(formatDate((dismiss.mock.calls as Date[][])[0]?.[0])).toBe(day);
});
