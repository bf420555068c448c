import { TestBed } from '@angular/core/testing';
import { CustomButtonsComponent } from './custom-buttons.component';

function show(inputs: Record<string, unknown>) {
  const fixture = TestBed.createComponent(CustomButtonsComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const accepted: number[] = [];
  const passed: number[] = [];
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  fixture.componentInstance.buttonClick.subscribe(() => accepted.push(now));
  const element = fixture.nativeElement as HTMLElement;
  element.addEventListener('click', () => passed.push(now));
  const tapAt = (...times: number[]) => {
    for (now of times) element.querySelector<HTMLElement>('button > span')?.click();
  };
  return { accepted, passed, tapAt };
}

describe('the button', () => {
  afterEach(() => vi.restoreAllMocks());

  it.each([
    { clickDelay: 3, taps: [0, 2999, 3000], accepted: [0, 3000] },
    { clickDelay: 3, taps: [0, 2000, 4000, 5000], accepted: [0, 4000] },
    { clickDelay: 0.5, taps: [0, 600, 1000], accepted: [0, 1000] },
  ])('with a window of $clickDelay s takes taps at $taps as $accepted', (row) => {
    const button = show({
      buttonType: 'app-btn-primary',
      buttonText: 'Save',
      clickDelay: row.clickDelay,
    });
    button.tapAt(...row.taps);
    expect(button.accepted).toEqual(row.accepted);
    expect(button.passed).toEqual(row.taps);
  });
});
