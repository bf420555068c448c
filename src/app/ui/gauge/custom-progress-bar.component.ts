import { Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { delay } from 'rxjs';

/** A bar filled to a fraction of its width. */
@Component({
  selector: 'app-custom-progress-bar',
  template: `
    <div
      class="custom-progress-bar"
      role="progressbar"
      aria-label="Progress"
      aria-valuemin="0"
      aria-valuemax="100"
      [attr.aria-valuenow]="rounded()"
    >
      <div class="custom-progress" [style.width.%]="percentage()"></div>
    </div>
  `,
  styles: `
    :host {
      display: block;
      width: 100%;
    }

    .custom-progress-bar {
      overflow: hidden;
      height: 8px;
      border-radius: 4px;
      background: color-mix(in srgb, var(--app-primary) 14%, transparent);
    }

    .custom-progress {
      height: 100%;
      border-radius: 4px;
      background: var(--app-primary);
      transition: width 500ms ease-out;
    }

    @media (prefers-reduced-motion: reduce) {
      .custom-progress {
        transition: none;
      }
    }
  `,
})
export class CustomProgressBarComponent {
  /** From 0 to 1. */
  readonly value = input<number>();

  // The screen is drawn first, so that the bar is seen to grow.
  private readonly shown = toSignal(toObservable(this.value).pipe(delay(200)));
  protected readonly percentage = computed(() => Math.min(1, Math.max(0, this.shown() ?? 0)) * 100);
  protected readonly rounded = computed(() => Math.round(this.percentage()));
}
