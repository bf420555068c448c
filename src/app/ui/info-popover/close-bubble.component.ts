import { Component, ElementRef, inject } from '@angular/core';

/** Leads out of a bubble of text whoever can't tap beside it; seen only by who reaches it with the keyboard. */
@Component({
  selector: 'app-close-bubble',
  template: `<button type="button" class="app-link" (click)="close()">Close</button>`,
  styles: `
    button:not(:focus-visible) {
      position: absolute;
      width: 1px;
      min-height: 0;
      height: 1px;
      overflow: hidden;
      padding: 0;
      clip-path: inset(50%);
    }
  `,
})
export class CloseBubbleComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  protected close(): void {
    void this.host.nativeElement.closest('ion-popover')?.dismiss();
  }
}
