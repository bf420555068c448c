/*
 * Runs a timer that steps through numbered images, and tells its caller when the animation is
 * over.
 */
import { computed, inject, Service, signal } from '@angular/core';
import { environment } from '@app/core/settings/environment';
import { PlatformInfo } from '@app/core/settings/platform-info';

const FRAME_TIME = 40;

/** The agency's animation, which covers the start of the installed app. */
@Service()
export class SplashFrames {
  private readonly count = environment.agencyConfig.splashFramesTotalCount ?? 0;
  private readonly frame = signal(0);

  /** The animation covers the app. */
  readonly running = signal(
    Boolean(environment.agencyConfig.displayCustomSplashScreen) &&
      !inject(PlatformInfo).isPlatformCheckForShareUrl(),
  );
  /**
   * Padded to three digits: frame 7 asks for frame_007.
   */
  readonly image = computed(
    () => `/assets/logo-frames/frame_${String(this.frame()).padStart(3, '0')}_delay-0.04s.png`,
  );

  /**
   * Without a splash, ended is never called.
   */
  play(ended: () => void): void {
    if (!this.running()) return;
    let next = 0;
    const timer = setInterval(() => {
      this.frame.set(next++);
      // With 3 frames the ticks at 40, 80 and 120 ms set 0, 1 and 2, and the third ends it; a
      // count of 0 ends at the first tick.
      if (next < this.count) return;
      clearInterval(timer);
      this.running.set(false);
      ended();
    }, FRAME_TIME);
  }
}
