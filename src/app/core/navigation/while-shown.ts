import { DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, merge, type Observable, takeUntil } from 'rxjs';

/** What a page or sheet listens to from its enter on ends when that or the page around it is left. */
export function whileShown(): <Value>(source: Observable<Value>) => Observable<Value> {
  const destroyed = inject(DestroyRef);
  const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
  // Ionic tells only the outermost that is left.
  const left = fromEvent(document, 'ionViewWillLeave', { capture: true }).pipe(
    filter(({ target }) => target instanceof Element && target.contains(nativeElement)),
  );
  // Who comes back from outside the tabs to another one enters it twice.
  const enteredAnew = fromEvent(nativeElement, 'ionViewWillEnter');
  return (source) =>
    source.pipe(takeUntil(merge(left, enteredAnew)), takeUntilDestroyed(destroyed));
}
