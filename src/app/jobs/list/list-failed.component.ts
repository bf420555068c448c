import { Component, input, output } from '@angular/core';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';

/** Says that jobs could not be fetched, and asks for them again. */
@Component({
  selector: 'app-list-failed',
  imports: [CustomButtonsComponent],
  host: { class: 'app-empty', role: 'alert' },
  template: `
    <h2>{{ isFirstPage() ? 'The jobs didn’t load' : 'The next jobs didn’t load' }}</h2>
    <p>Check your connection and try again.</p>
    <app-custom-buttons
      buttonText="Try again"
      buttonType="app-btn-primary-outline"
      [clickDelay]="0"
      (buttonClick)="retryWanted.emit()"
    />
  `,
})
export class ListFailedComponent {
  readonly isFirstPage = input(true);
  readonly retryWanted = output();
}
