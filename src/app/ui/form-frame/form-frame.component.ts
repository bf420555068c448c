import { Component, computed, inject, input, output } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';
import type { FormSaving } from '@app/core/forms/save-with';
import { backMeans } from '@app/core/navigation/ways-back';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';
import { HeaderComponent } from '../header/header.component';
import { LoadFailedComponent } from '../load-failed/load-failed.component';
import { MissingAnswersComponent } from './missing-answers.component';

/**
 * What stands around the fields of every form: the way back, loading and failure, and a footer that says why
 * nothing can be saved yet, or why the last save came to nothing.
 */
@Component({
  selector: 'app-form-frame',
  imports: [
    CustomButtonsComponent,
    HeaderComponent,
    IonContent,
    IonFooter,
    LoadFailedComponent,
    MissingAnswersComponent,
  ],
  templateUrl: './form-frame.component.html',
  styles: `
    /* Header, content and footer belong to the page or sheet around. */
    :host {
      display: contents;
    }

    .app-skeleton {
      min-height: 300px;
      border-radius: var(--app-radius);
    }
  `,
})
export class FormFrameComponent {
  /** None where the page has a header of its own, or stands below one. */
  readonly heading = input<string>();
  readonly form = input.required<FieldTree<unknown>>();
  readonly saving = input<FormSaving>();
  readonly isLoaded = input(true);
  readonly hasFailed = input(false);
  readonly saveButton = input('Save');
  /** Beside it; none where the header's arrow is the only way out. */
  readonly otherButton = input<'Cancel' | 'Reset' | null>('Cancel');

  /** By the header's arrow or "Cancel". */
  readonly closed = output();
  readonly resetWanted = output();
  readonly retryWanted = output();
  /** Never while an answer is missing or the last save is under way: `submit(form)`. */
  readonly saveWanted = output();

  protected readonly canSave = computed(
    () => this.isLoaded() && !this.form()().invalid() && !this.form()().submitting(),
  );

  constructor() {
    // On a page, back leads to the one before, wherever "Cancel" goes on to.
    if (!inject(IonModalToken, { optional: true })) return;
    backMeans(
      () => this.closed.emit(),
      () => this.otherButton() === 'Cancel',
    );
  }

  /** The keyboard's own "Done" does no more: there may be more to enter. */
  protected closeKeyboard(field: EventTarget | null): void {
    if (field instanceof HTMLInputElement && field.matches(':read-write')) field.blur();
  }

  protected save(): void {
    if (this.canSave()) this.saveWanted.emit();
  }
}
