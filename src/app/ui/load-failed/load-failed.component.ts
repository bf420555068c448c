import { Component, input, output } from '@angular/core';
import { whenPlatformIsBack } from '@app/core/requests/platform-back';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';

/** Stands in the place of what could not be fetched, and asks for it again. */
@Component({
  selector: 'app-load-failed',
  imports: [CustomButtonsComponent],
  host: { class: 'app-empty', role: 'alert' },
  template: `
    <h2>{{ what() }} didn’t load</h2>
    <p>Check your connection and try again.</p>
    <app-custom-buttons
      buttonText="Try again"
      buttonType="app-btn-primary-outline"
      (click)="retryWanted.emit()"
    />
  `,
})
export class LoadFailedComponent {
  /** "Your timecards" */
  readonly what = input.required<string>();
  readonly retryWanted = output();

  constructor() {
    whenPlatformIsBack(() => this.retryWanted.emit());
  }
}
