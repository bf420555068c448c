import { Component, input, output } from '@angular/core';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';

/** What the sheets of the standing settings look like around their fields. */
@Component({
  selector: 'app-settings-sheet',
  imports: [CustomButtonsComponent, HeaderComponent, IonContent, IonFooter],
  template: `
    <app-header
      [headerLogo]="true"
      [headerTitle]="heading()"
      [isBackButton]="true"
      (backclick)="closed.emit()"
    />
    <ion-content>
      <div class="app-stack">
        @if (explanation()) {
          <p>{{ explanation() }}</p>
        }
        <ng-content />
        <p class="app-error" role="alert">{{ refusal() }}</p>
      </div>
    </ion-content>
    <ion-footer>
      <div class="app-actions">
        <app-custom-buttons
          buttonText="Reset"
          buttonType="app-btn-primary-outline"
          [clickDelay]="0"
          (buttonClick)="cleared.emit()"
        />
        <app-custom-buttons
          buttonText="Save"
          buttonType="app-btn-primary-dark"
          [clickDelay]="0"
          [isDisabled]="isSaving()"
          (buttonClick)="saved.emit()"
        />
      </div>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class SettingsSheetComponent {
  readonly heading = input.required<string>();
  readonly explanation = input<string | null>();
  readonly isSaving = input(false);
  /** Why the last save came to nothing. */
  readonly refusal = input<string>();
  readonly closed = output();
  readonly cleared = output();
  readonly saved = output();
}
