import { Directive, ElementRef, inject } from '@angular/core';

/** Brings a field to the middle of the screen when it takes the focus, clear of the keyboard. */
@Directive({ selector: '[appFocusElement]', host: { '(focusin)': 'center()' } })
export class FocusElementDirective {
  private readonly field = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected center(): void {
    this.field.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }
}
