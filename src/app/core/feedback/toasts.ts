import { inject, Service } from '@angular/core';
import type { ToastOptions } from '@ionic/angular';
import { toHtml } from './markup';
import { OverlayControllers } from './overlay-controllers';

interface ShownToast {
  readonly toast: HTMLIonToastElement;
  /** By `performance.now()`. */
  readonly since: number;
}

/** Milliseconds after which a tap follows a message: an earlier one was on its way already. */
const NOTICED = 300;
/** Milliseconds after which a person has read it, and may leave it behind. */
const SEEN = 1000;

/** The messages that stand on the screen, and when they go. */
@Service()
export class Toasts {
  private readonly controllers = inject(OverlayControllers);

  private readonly shown = new Map<string, ShownToast>();

  /** The same message again takes the place of the one that still stands: each would have to be closed. */
  async show(options: ToastOptions & { readonly message: string }): Promise<void> {
    const toasts = await this.controllers.toasts();
    const header = options.position === 'top' ? await shownHeader() : undefined;
    const toast = await toasts.create({
      ...options,
      message: toHtml(options.message),
      ...(header && { positionAnchor: header }),
    });
    void this.shown.get(options.message)?.toast.dismiss();
    this.shown.set(options.message, { toast, since: performance.now() });
    await toast.present();
  }

  /**
   * For another try: what was said before the tap for it doesn't hold any more. Every call to the platform does this
   * by itself.
   */
  dismissToasts(tappedAt = Infinity): void {
    this.dismiss(({ since }) => tappedAt - since >= NOTICED);
  }

  /** What stays until it is closed would follow the person to whatever comes next: more another page. */
  dismissSeenToasts(): void {
    const now = performance.now();
    this.dismiss(({ toast, since }) => !toast.duration && now - since >= SEEN);
  }

  private dismiss(isOver: (each: ShownToast) => boolean): void {
    for (const [message, each] of this.shown) {
      if (!isOver(each)) continue;
      void each.toast.dismiss();
      this.shown.delete(message);
    }
  }
}

/** As Ionic keeps it: no more `presented` from the moment it is left. */
interface Sheet extends HTMLElement {
  readonly presented: boolean;
}

/** A message stands below it: the way back must stay in reach. A sheet that slides takes its header along. */
async function shownHeader(): Promise<HTMLElement | undefined> {
  const sheets = [...document.querySelectorAll<Sheet>('ion-modal')].filter(
    (each) => each.presented,
  );
  const slides = sheets.flatMap(({ shadowRoot }) => shadowRoot?.getAnimations() ?? []);
  await Promise.allSettled(slides.map((each) => each.finished));
  return [...document.querySelectorAll<HTMLElement>('ion-header')]
    .filter((each) => each.offsetParent && each.closest<Sheet>('ion-modal')?.presented !== false)
    .at(-1);
}
