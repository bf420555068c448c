import { Service, inject } from '@angular/core';
import { Observable, merge, switchMap, take, timer } from 'rxjs';
import { OverlayControllers } from './overlay-controllers';

/** Milliseconds that a person waits without a doubt. */
const USUAL = 5000;

/** With it a call fails when the person has stopped waiting. */
export const gaveUp = new Error('The person has stopped waiting.');

/** Leads out of a call under whose loader nothing else can be tapped. */
@Service()
export class WayBack {
  private readonly controllers = inject(OverlayControllers);

  /** The first answer of the call, which is dropped when the person taps "Cancel". */
  from<T>(call: Observable<T>): Observable<T> {
    return merge(call, timer(USUAL).pipe(switchMap(() => this.offer()))).pipe(take(1));
  }

  private offer(): Observable<never> {
    return new Observable((waiting) => {
      const toast = this.open(() => waiting.error(gaveUp));
      return () => void toast.then((each) => each.dismiss());
    });
  }

  private async open(handler: () => void): Promise<HTMLIonToastElement> {
    const toasts = await this.controllers.toasts();
    const toast = await toasts.create({
      message: 'This takes longer than usual.',
      position: 'bottom',
      buttons: [{ text: 'Cancel', handler }],
    });
    await toast.present();
    return toast;
  }
}
