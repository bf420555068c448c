import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { page, userEvent } from 'vitest/browser';
import { WheelPickerComponent } from './wheel-picker.component';

describe('the wheel', () => {
  const dismiss = vi.fn();
  const wheel = () => page.getByRole('slider', { name: 'Hours' });
  const rows = () => document.querySelector<HTMLElement>('app-wheel .rows');
  const chosen = (value: string) =>
    expect.element(wheel()).toHaveAttribute('aria-valuetext', value);

  beforeEach(async () => {
    dismiss.mockClear();
    TestBed.configureTestingModule({
      providers: [provideIonicAngular(), { provide: IonModalToken, useValue: { dismiss } }],
    });
    const fixture = TestBed.createComponent(WheelPickerComponent);
    const values = Array.from({ length: 48 }, (_, hour) => hour);
    for (const [name, input] of Object.entries({ name: 'Hours', values, value: 9 }))
      fixture.componentRef.setInput(name, input);
    document.body.append(fixture.nativeElement as Node);
    await chosen('9');
    await expect.poll(() => rows()?.scrollTop).toBe(9 * 40);
  });

  async function set(): Promise<unknown> {
    await page.getByRole('button', { name: 'Set' }).click();
    await expect.poll(() => dismiss.mock.calls).toHaveLength(1);
    return dismiss.mock.lastCall?.[0];
  }

  it('sets what was tapped, not what the wheel passes on its way there', async () => {
    // Tapped at once: when the wheel has arrived, it stands still until a hand turns it.
    (page.getByText('11', { exact: true }).element() as HTMLElement).click();
    // A busy phone draws one step of the way, and then nothing for a while.
    rows()?.scrollTo({ top: 10 * 40, behavior: 'instant' });
    await new Promise((later) => setTimeout(later, 250));
    expect(await set()).toBe(11);
  });

  it('takes a tap on a number that the browser has translated', async () => {
    const number = page.getByText('12', { exact: true }).element();
    number.innerHTML = '<font>12</font>';
    (number.firstElementChild as HTMLElement).click();
    expect(await set()).toBe(12);
  });

  it('sets what a hand has turned it to', async () => {
    rows()?.dispatchEvent(new WheelEvent('wheel'));
    rows()?.scrollTo({ top: 36 * 40, behavior: 'instant' });
    await chosen('36');
    expect(await set()).toBe(36);
  });

  it('sets what it stops at, not what it passes when "Set" is tapped', async () => {
    const wheelRows = rows();
    wheelRows?.dispatchEvent(new WheelEvent('wheel'));
    wheelRows?.scrollTo({ top: 36 * 40, behavior: 'smooth' });
    await expect.poll(() => wheelRows?.scrollTop).toBeGreaterThan(9 * 40);
    (page.getByRole('button', { name: 'Set' }).element() as HTMLElement).click();
    await expect.poll(() => dismiss.mock.lastCall?.[0] as unknown).toBe(36);
  });

  it('is found and turned like any slider by keyboard and screen reader', async () => {
    const place = document.querySelector('app-wheel')?.getBoundingClientRect();
    expect(wheel().element().getBoundingClientRect()).toEqual(place);
    wheel().element().focus();
    await userEvent.keyboard('{ArrowUp}{ArrowUp}');
    await chosen('11');
    await expect.poll(() => rows()?.scrollTop).toBe(11 * 40);
  });
});
