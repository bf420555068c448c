import { Component, computed, input, output } from '@angular/core';
import { type FieldTree, FormRoot, submit } from '@angular/forms/signals';
import { missingAnswers } from '@app/core/forms/form-rules';
import type { FormSaving } from '@app/core/forms/save-with';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';

/** What stands around the fields of one record: the way back, loading and failure, and the button that saves. */
@Component({
  selector: 'app-record-form',
  imports: [
    CustomButtonsComponent,
    FormRoot,
    HeaderComponent,
    IonContent,
    IonFooter,
    LoadFailedComponent,
  ],
  template: `
    <app-header
      [headerTitle]="heading()"
      [headerLogo]="true"
      [isBackButton]="true"
      (backclick)="closed.emit()"
    />
    <ion-content>
      @if (state() === 'loaded') {
        <form class="app-form" [formRoot]="form()">
          <ng-content />
        </form>
      } @else if (state() === 'failed') {
        <app-load-failed what="This form" (retryWanted)="retryWanted.emit()" />
      } @else {
        <div class="app-stack" role="status" aria-label="Loading">
          <span class="app-skeleton"></span>
          <span class="app-skeleton"></span>
        </div>
      }
    </ion-content>
    @if (state() === 'loaded') {
      <ion-footer>
        <div role="alert">
          @if (saving().refusal(); as reason) {
            <p class="app-missing refusal">{{ reason }}</p>
          }
        </div>
        <p class="app-missing">{{ missing() }}</p>
        <div class="app-actions">
          <app-custom-buttons
            buttonType="app-btn-primary-dark"
            [buttonText]="buttonText()"
            [isDisabled]="form()().invalid()"
            (click)="save()"
          />
        </div>
      </ion-footer>
    }
  `,
  styles: `
    /* Header, content and footer belong to the page or sheet around. */
    :host {
      display: contents;
    }

    .app-skeleton {
      min-height: 240px;
      border-radius: var(--app-radius);
    }

    .refusal {
      color: var(--app-danger);
    }
  `,
})
export class RecordFormComponent {
  readonly heading = input.required<string>();
  readonly form = input.required<FieldTree<unknown>>();
  readonly saving = input.required<FormSaving>();
  readonly state = input<'loading' | 'loaded' | 'failed'>('loaded');
  readonly buttonText = input('Save');
  readonly closed = output();
  readonly retryWanted = output();

  protected readonly missing = computed(() => missingAnswers(this.form()));

  protected async save(): Promise<void> {
    await submit(this.form());
  }
}
