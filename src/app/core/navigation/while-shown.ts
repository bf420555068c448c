import { DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, type Observable, takeUntil } from 'rxjs';

/** What a page or sheet listens to from its enter on ends when it is left, or the page around it. */
export function whileShown(): <Value>(source: Observable<Value>) => Observable<Value> {
  const destroyed = inject(DestroyRef);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  // Ionic tells only the outermost that is left.
  const left = fromEvent(document, 'ionViewWillLeave', { capture: true }).pipe(
    filter(({ target }) => target instanceof Element && target.contains(nativeElement)),
  );
  return (source) => source.pipe(takeUntil(left), takeUntilDestroyed(destroyed));
}
