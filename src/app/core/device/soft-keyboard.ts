import { Service, signal } from '@angular/core';
import { isIos, isNativeApp } from './device-platform';

/** Pixels: a browser's own bars come and go too, and a real keyboard has a bar on the screen, but they take less. */
const LEAST = 150;

const root = document.documentElement;

/**
 * Makes room while the phone's keyboard is up: what is fixed on the screen goes (`theme/typing.scss`), and the field
 * in focus stands in the middle of what is left.
 */
@Service()
export class SoftKeyboard {
  readonly isUp = signal(false);
  private height: number | undefined;

  constructor() {
    if (isNativeApp) void this.watchPhone();
    else if (window.visualViewport) this.watchBrowser(window.visualViewport);
  }

  /** The phone makes the app itself as high as what is left. */
  private async watchPhone(): Promise<void> {
    const { Keyboard } = await import('@capacitor/keyboard');
    await Keyboard.addListener('keyboardDidShow', ({ keyboardHeight }) =>
      this.makeRoom(keyboardHeight > LEAST ? innerHeight : undefined),
    );
    await Keyboard.addListener('keyboardDidHide', () => this.makeRoom(undefined));
    // Its "Done" is the only way to close a keyboard of digits.
    if (isIos) await Keyboard.setAccessoryBarVisible({ isVisible: true });
  }

  /** A browser lays its keyboard over the page, and may move the page under it. */
  private watchBrowser(seen: VisualViewport): void {
    const adapt = () => {
      const isZoomed = seen.scale > 1.01;
      const isUp = !isZoomed && root.clientHeight - seen.height > LEAST;
      root.style.setProperty('--app-seen-top', `${seen.offsetTop}px`);
      root.style.setProperty('--app-seen-height', `${seen.height}px`);
      this.makeRoom(isUp ? seen.height : undefined);
    };
    seen.addEventListener('resize', adapt);
    seen.addEventListener('scroll', adapt);
  }

  private makeRoom(height: number | undefined): void {
    if (height === this.height) return;
    this.height = height;
    this.isUp.set(height !== undefined);
    root.classList.toggle('app-typing', this.isUp());
    const block = height === undefined ? 'nearest' : 'center';
    const focused = document.activeElement;
    // Its label says what it is.
    const field = focused?.closest('.app-field') ?? focused;
    // At once it would end beside its place: the focus has begun to scroll smoothly, and a browser adds up the two.
    field?.scrollIntoView({ behavior: 'smooth', block });
  }
}
