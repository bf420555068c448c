import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { provideIonicAngular } from '@ionic/angular/provide';
import { page, userEvent } from 'vitest/browser';
import { InputMaskDirective } from './input-mask.directive';

@Component({
  imports: [InputMaskDirective, IonInput, ReactiveFormsModule],
  template: `<ion-input aria-label="Phone" appInputMask="(000) 000-0000" [formControl]="phone" />`,
})
class PhonePage {
  readonly phone = new FormControl('');
}

it('A phone number takes its form while it is typed, and keeps it when a digit is mended', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({})] });
  const { phone } = TestBed.createComponent(PhonePage).componentInstance;
  const field = page.getByRole('textbox', { name: 'Phone' });

  await field.click();
  await userEvent.keyboard('512555019');
  expect(phone.value).toBe('(512) 555-019');
  expect(phone.hasError('mask')).toBe(true);

  await userEvent.keyboard('9{Home}{ArrowRight}{ArrowRight}{Backspace}6');
  expect(phone.value).toBe('(612) 555-0199');
  expect(phone.valid).toBe(true);
  await expect.element(field).toHaveValue('(612) 555-0199');
});
