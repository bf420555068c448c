import { Component, ElementRef, inject, model, viewChild } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { ICON_BIN } from '@app/core/app-icons';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { DocumentCollector } from '@app/ui/documents/document-collector';
import { FieldLabelComponent } from '@app/ui/field/field-label.component';
import { FormFieldWidget } from '@app/ui/field/form-field-widget';

const accepts = ['pdf', 'doc', 'docx', 'odt', 'jpg', 'jpeg', 'png'];

/** A file that goes along with the form, unless it is removed. One that can't be taken leaves the one before it. */
@Component({
  selector: 'app-document-field',
  imports: [CustomButtonsComponent, FieldLabelComponent],
  template: `
    <span class="label" [appLabelOf]="this"></span>
    @if (value(); as file) {
      <div class="chosen">
        <span role="status">{{ file.name }}</span>
        <button
          type="button"
          class="app-icon-button at-end"
          [attr.aria-label]="'Remove ' + file.name"
          (click)="remove()"
        >
          <img [src]="removeIcon" alt="" width="24" height="24" />
        </button>
      </div>
    }
    <app-custom-buttons
      #button
      buttonText="Upload File"
      buttonType="app-btn-primary-outline"
      [isDisabled]="disabled()"
      (click)="choose()"
    />
    @if (error(); as message) {
      <p class="app-error" [id]="errorId">{{ message }}</p>
    }
  `,
  styles: `
    .chosen {
      display: flex;
      align-items: center;
    }

    .chosen span {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class DocumentFieldComponent
  extends FormFieldWidget
  implements FormValueControl<File | null>
{
  private readonly documents = inject(DocumentCollector);

  readonly value = model<File | null>(null);
  protected readonly removeIcon = ICON_BIN;
  private readonly button = viewChild.required<string, ElementRef<HTMLElement>>('button', {
    read: ElementRef,
  });

  override focus(options?: FocusOptions): void {
    this.button().nativeElement.querySelector('button')?.focus(options);
  }

  protected remove(): void {
    this.value.set(null);
    // The tapped button is gone.
    this.focus();
  }

  protected async choose(): Promise<void> {
    const file = await this.documents.pick({ accepts });
    if (file) this.value.set(file);
    this.touch.emit();
  }
}
