import { Directive, ElementRef, inject } from '@angular/core';
import { SoftKeyboard } from '@app/core/device/soft-keyboard';

/** Brings a field to the middle of the screen when it takes the focus, clear of the keyboard. */
@Directive({ selector: '[appFocusElement]', host: { '(focusin)': 'center($event)' } })
export class FocusElementDirective {
  private readonly field = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // Comes up a moment after the focus.
    inject(SoftKeyboard);
  }

  protected center({ target }: Event): void {
    // With a mouse the page would move away under the click, and there is no keyboard to keep clear of.
    const isTouched = matchMedia('(pointer: coarse)').matches;
    if (!isTouched || !(target as Element).matches('input, textarea')) return;
    this.field.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }
}
