import { Component, inject, input, output } from '@angular/core';
import { type FieldTree, submit } from '@angular/forms/signals';
import type { FormSaving } from '@app/core/forms/save-with';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { MissingAnswersComponent } from '../missing-answers.component';

/** The frame of a credential's or licence's form; the fields are put into it. */
@Component({
  selector: 'app-paper-form',
  imports: [
    CustomButtonsComponent,
    HeaderComponent,
    IonContent,
    IonFooter,
    LoadFailedComponent,
    MissingAnswersComponent,
  ],
  templateUrl: './paper-form.component.html',
  styles: `
    /* Header, content and footer belong to the page around. */
    :host {
      display: contents;
    }

    .app-form {
      padding: var(--app-space-4) 0 0;
      overflow-wrap: anywhere;
    }

    .app-skeleton {
      min-height: 300px;
      border-radius: var(--app-radius);
    }
  `,
})
export class PaperFormComponent {
  /** None as a screen of the profile, which has a header of its own. */
  protected readonly sheet = inject(IonModalToken, { optional: true });

  readonly heading = input.required<string>();
  readonly form = input.required<FieldTree<unknown>>();
  readonly saving = input.required<FormSaving>();
  readonly isLoaded = input.required<boolean>();
  readonly hasFailed = input.required<boolean>();
  readonly cancelled = output();
  readonly retryWanted = output();

  protected async save(): Promise<void> {
    await submit(this.form());
  }
}
