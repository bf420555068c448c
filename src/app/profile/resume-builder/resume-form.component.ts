import { Component, inject, input, output } from '@angular/core';
import { type FieldTree, submit } from '@angular/forms/signals';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { FormSaving } from '@app/core/forms/save-with';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ResumeFormStart } from './resume-form-start';

/** What stands around the fields of a school or an employment: loading, failure, "Cancel" and "Save". */
@Component({
  selector: 'app-resume-form',
  imports: [CustomButtonsComponent, IonContent, IonFooter, LoadFailedComponent],
  template: `
    <ion-content>
      @if (start.lists()) {
        <div class="app-stack"><ng-content /></div>
      } @else if (start.hasFailed()) {
        <app-load-failed what="This form" (retryWanted)="retryWanted.emit()" />
      } @else {
        <div class="app-stack" role="status">
          <span class="app-hidden-text">Loading</span>
          <span class="app-skeleton"></span>
          <span class="app-skeleton"></span>
        </div>
      }
    </ion-content>
    <ion-footer>
      <div role="alert">
        @if (saving().refusal(); as reason) {
          <p class="app-missing refusal">{{ reason }}</p>
        }
      </div>
      <div class="app-actions">
        <app-custom-buttons
          buttonText="Cancel"
          buttonType="app-btn-primary-outline"
          [clickDelay]="0"
          (buttonClick)="overlays.navigateBack()"
        />
        <app-custom-buttons
          buttonText="Save"
          buttonType="app-btn-primary-dark"
          [clickDelay]="0"
          [isDisabled]="!start.lists() || form()().submitting()"
          (buttonClick)="save()"
        />
      </div>
    </ion-footer>
  `,
  styles: `
    /* Content and footer belong to the page around. */
    :host {
      display: contents;
    }

    .app-skeleton {
      min-height: 300px;
      border-radius: var(--app-radius);
    }

    .refusal {
      color: var(--app-danger);
    }
  `,
})
export class ResumeFormComponent {
  protected readonly overlays = inject(OverlayService);
  protected readonly start = inject(ResumeFormStart);

  readonly form = input.required<FieldTree<unknown>>();
  readonly saving = input.required<FormSaving>();
  readonly retryWanted = output();

  protected async save(): Promise<void> {
    await submit(this.form());
  }
}
