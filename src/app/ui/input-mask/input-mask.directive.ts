import { Directive, ElementRef, effect, inject, input } from '@angular/core';
import {
  NG_VALIDATORS,
  type AbstractControl,
  type ValidationErrors,
  type Validator,
} from '@angular/forms';
import { fillsMask, fitToMask } from './mask';

/**
 * Keeps what is typed into a field in the form of its mask; the punctuation stays in the value.
 * `<ion-input appInputMask="(000) 000-0000" formControlName="phone" inputmode="tel" />`
 */
@Directive({
  selector: '[appInputMask]',
  providers: [{ provide: NG_VALIDATORS, useExisting: InputMaskDirective, multi: true }],
})
export class InputMaskDirective implements Validator {
  readonly mask = input.required<string>({ alias: 'appInputMask' });

  private revalidate: (() => void) | undefined;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // On the way down: ion-input and the form hear of the text when it already has its form.
    host.addEventListener('input', (event) => this.fit(event.target as HTMLInputElement), true);
    effect(() => {
      this.mask();
      this.revalidate?.();
    });
  }

  validate(control: AbstractControl<string | null>): ValidationErrors | null {
    const text = control.value;
    return !text || fillsMask(text, this.mask()) ? null : { mask: { requiredMask: this.mask() } };
  }

  registerOnValidatorChange(revalidate: () => void): void {
    this.revalidate = revalidate;
  }

  private fit(field: HTMLInputElement): void {
    const caret = field.selectionStart ?? field.value.length;
    const digitsBefore = field.value.slice(0, caret).replace(/\D/g, '').length;
    const fitted = fitToMask(field.value, this.mask());
    if (fitted === field.value) return;
    field.value = fitted;
    const place = placeAfterDigit(fitted, digitsBefore);
    field.setSelectionRange(place, place);
  }
}

/** Where the caret stands after so many digits, however much punctuation has come in between. */
function placeAfterDigit(text: string, digits: number): number {
  let place = 0;
  for (let left = digits; left > 0 && place < text.length; place++) {
    if (/\d/.test(text.charAt(place))) left--;
  }
  return place;
}
