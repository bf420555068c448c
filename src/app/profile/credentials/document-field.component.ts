import { Component, ElementRef, inject, model, viewChild } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { DocumentCollector } from '@app/ui/documents/document-collector';
import { FieldLabelComponent } from '@app/ui/field/field-label.component';
import { FormFieldWidget } from '@app/ui/field/form-field-widget';

const accepts = ['pdf', 'doc', 'docx', 'odt', 'jpg', 'jpeg', 'png'];

/** A file that goes along with the form. One that can't be taken leaves the one before it. */
@Component({
  selector: 'app-document-field',
  imports: [CustomButtonsComponent, FieldLabelComponent],
  template: `
    <span class="label" [appLabelOf]="this"></span>
    @if (value(); as file) {
      <span class="name" role="status">{{ file.name }}</span>
    }
    <app-custom-buttons
      #button
      buttonText="Upload File"
      buttonType="app-btn-primary-outline"
      [clickDelay]="1"
      (buttonClick)="choose()"
    />
    @if (error(); as message) {
      <p class="app-error" [id]="errorId">{{ message }}</p>
    }
  `,
  styles: `
    .name {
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
  private readonly button = viewChild.required<string, ElementRef<HTMLElement>>('button', {
    read: ElementRef,
  });

  override focus(options?: FocusOptions): void {
    this.button().nativeElement.querySelector('button')?.focus(options);
  }

  protected async choose(): Promise<void> {
    const file = await this.documents.pick({ accepts });
    if (file) this.value.set(file);
    this.touch.emit();
  }
}
