import { Service, inject } from '@angular/core';
import { Observable, Subject, defer, finalize, merge, switchMap, takeUntil, timer } from 'rxjs';
import { SessionStore } from '../session/session-store';
import { OverlayControllers } from './overlay-controllers';

/** Milliseconds that a person waits without a doubt. */
const USUAL = 5000;

/** With it a call fails when the person has stopped waiting. */
export const gaveUp = new Error('The person has stopped waiting.');

/** Leads out of a call under whose loader nothing else can be tapped. */
@Service()
export class WayBack {
  private readonly controllers = inject(OverlayControllers);
  private readonly session = inject(SessionStore);

  /** The call, which is dropped when the person taps "Cancel". */
  from<T>(call: Observable<T>): Observable<T> {
    return defer(() => {
      const ended = new Subject<void>();
      const offer = timer(USUAL).pipe(
        switchMap(() => this.offer()),
        takeUntil(merge(ended, this.session.ended)),
      );
      return merge(call.pipe(finalize(() => ended.next())), offer);
    });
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
