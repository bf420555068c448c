import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { page } from 'vitest/browser';
import { WheelPickerComponent } from './wheel-picker.component';

it('sets what it shows, however early it is turned on a slow phone', async () => {
  const nextFrame = requestAnimationFrame;
  vi.stubGlobal('requestAnimationFrame', (then: FrameRequestCallback) =>
    setTimeout(() => nextFrame(then), 200),
  );
  const dismiss = vi.fn();
  TestBed.configureTestingModule({
    providers: [provideIonicAngular(), { provide: IonModalToken, useValue: { dismiss } }],
  });
  const fixture = TestBed.createComponent(WheelPickerComponent);
  fixture.componentRef.setInput('name', 'Hours');
  fixture.componentRef.setInput(
    'values',
    Array.from({ length: 48 }, (_, hour) => hour),
  );
  fixture.componentRef.setInput('value', 0);
  document.body.append(fixture.nativeElement as Node);

  const option = await vi.waitFor(() => {
    const found = document.querySelectorAll<HTMLElement>('ion-picker-column-option')[36];
    if (!found?.checkVisibility({ visibilityProperty: true })) throw new Error('It is not there.');
    return found;
  });
  option.scrollIntoView({ block: 'center' });
  await expect.poll(() => option.closest('ion-picker-column')?.value).toBe(36);
  await page.getByRole('button', { name: 'Set' }).click();
  expect(dismiss).toHaveBeenCalledWith(36);
  vi.unstubAllGlobals();
});
