import { Component, computed, input, output } from '@angular/core';
import { isMissing } from '@app/core/requests/failures';
import { whenPlatformIsBack } from '@app/core/requests/platform-back';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';

/** Stands in the place of what could not be fetched, and asks for it again. */
@Component({
  selector: 'app-load-failed',
  imports: [CustomButtonsComponent],
  host: { class: 'app-empty', role: 'alert' },
  template: `
    @if (isGone()) {
      <h2>{{ what() }} is no longer available</h2>
    } @else {
      <h2>{{ what() }} didn’t load</h2>
      <p>Check your connection and try again.</p>
      <app-custom-buttons
        buttonText="Try again"
        buttonType="app-btn-primary-outline"
        (click)="retryWanted.emit()"
      />
    }
  `,
})
export class LoadFailedComponent {
  /** "Your timecards" */
  readonly what = input.required<string>();
  /** Why a single record didn't load: it may be gone. */
  readonly error = input<unknown>();
  readonly retryWanted = output();

  protected readonly isGone = computed(() => isMissing(this.error()));

  constructor() {
    whenPlatformIsBack(() => this.retryWanted.emit());
  }
}
