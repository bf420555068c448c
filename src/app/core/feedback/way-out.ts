import { inject, Service } from '@angular/core';
import {
  defer,
  finalize,
  merge,
  Observable,
  share,
  Subject,
  switchMap,
  takeUntil,
  timer,
} from 'rxjs';
import { gaveUp } from '../requests/failures';
import { stopWaiting } from '../requests/followed';
import { SessionStore } from '../session/session-store';
import { OverlayControllers } from './overlay-controllers';

export interface Patience {
  /** Milliseconds that a person waits without a doubt. */
  readonly after: number;
  readonly message: string;
  readonly button: string;
  /** "stacked": a long button stands below the message. */
  readonly layout?: 'baseline' | 'stacked';
}

const usual: Patience = { after: 5000, message: 'This takes longer than usual.', button: 'Cancel' };

/** Leads out of a call under whose loader nothing else can be tapped. */
@Service()
export class WayOut {
  private readonly controllers = inject(OverlayControllers);
  private readonly session = inject(SessionStore);

  /** One button leads out of everything that runs under the loader. */
  private readonly usualOffer = this.offer(usual).pipe(share());

  /** The call, which is dropped when the person taps the button that is offered after a while. */
  from<T>(call: Observable<T>, way = usual): Observable<T> {
    return defer(() => {
      const ended = new Subject<void>();
      const offer = timer(way.after).pipe(
        switchMap(() => (way === usual ? this.usualOffer : this.offer(way))),
        takeUntil(merge(ended, this.session.ended)),
      );
      return merge(call.pipe(finalize(() => ended.next())), offer);
    });
  }

  private offer(way: Patience): Observable<never> {
    return new Observable((waiting) => {
      const toast = this.open(way, () => {
        stopWaiting();
        // A save ends by that, and says itself whether anything was sent.
        setTimeout(() => waiting.error(gaveUp));
      });
      return () => void toast.then((each) => each.dismiss());
    });
  }

  private async open(
    { message, button, layout = 'baseline' }: Patience,
    handler: () => void,
  ): Promise<HTMLIonToastElement> {
    const toasts = await this.controllers.toasts();
    const toast = await toasts.create({
      message,
      // At the bottom it would come up under the thumb that has just tapped there.
      position: 'top',
      layout,
      buttons: [{ text: button, handler }],
    });
    await toast.present();
    return toast;
  }
}
