import {
  DestroyRef,
  Directive,
  ElementRef,
  afterNextRender,
  contentChildren,
  inject,
  signal,
} from '@angular/core';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';

/**
 * Ionic's wheels hear how they are turned one frame after they have marked where they stand. Turned before, on a
 * slow phone, a wheel would show one value and set another, and no tap would mend it: until then none can be turned.
 */
@Directive({
  selector: 'ion-picker',
  host: { '[style.visibility]': 'isListening() ? null : "hidden"' },
})
export class SteadyWheelDirective {
  private readonly destroyRef = inject(DestroyRef);

  protected readonly isListening = signal(false);
  private readonly columns = contentChildren<IonPickerColumn, ElementRef<HTMLElement>>(
    IonPickerColumn,
    { read: ElementRef },
  );

  constructor() {
    afterNextRender(() => this.waitForColumns());
  }

  /** A column that holds none of its options marks nothing: it is shown all the same. */
  private waitForColumns(frames = 60): void {
    if (this.destroyRef.destroyed) return;
    const areMarked = this.columns().every(({ nativeElement }) =>
      nativeElement.querySelector('.option-active'),
    );
    requestAnimationFrame(() => {
      if (areMarked || frames === 0) this.isListening.set(true);
      else this.waitForColumns(frames - 1);
    });
  }
}
