import { Component, computed, input, model } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { isComposing } from '@app/core/forms/spelling';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';
import { FocusElementDirective } from '../focus-element/focus-element.directive';

/** Text of several lines: `<app-text-area label="Notes" [formField]="licenseForm.notes" />`. */
@Component({
  selector: 'app-text-area',
  hostDirectives: [FocusElementDirective],
  imports: [FieldLabelComponent],
  template: `
    <label [for]="id" [appLabelOf]="this"></label>
    <textarea
      #area
      class="app-box"
      autocomplete="off"
      [id]="id"
      [rows]="rows()"
      [style.--rows]="rows()"
      [placeholder]="disabledReason() ?? placeholder()"
      [value]="value() ?? ''"
      [disabled]="disabled()"
      [readOnly]="readonly()"
      [attr.maxlength]="maxLength()"
      [attr.aria-required]="required()"
      [attr.aria-invalid]="isWrong()"
      [attr.aria-describedby]="error() ? errorId : null"
      (input)="write(area, $event)"
      (compositionend)="write(area)"
      (blur)="touch.emit()"
    ></textarea>
    @if (isFull()) {
      <p class="limit" role="status">{{ maxLength() }} of {{ maxLength() }} characters</p>
    }
    @if (error(); as message) {
      <p class="app-error" [id]="errorId">{{ message }}</p>
    }
  `,
  styles: `
    .limit {
      color: var(--app-muted);
      font-size: var(--app-text-small);
    }

    textarea {
      display: block;
      resize: vertical;
      /* It grows with its text: nothing of it is cut, and nobody scrolls in it. */
      field-sizing: content;

      /* Nobody can pull it open. */
      &:read-only {
        resize: none;
      }

      &:read-write,
      &:disabled {
        min-height: calc(var(--rows) * 1lh + 22px);
      }
    }
  `,
})
export class TextAreaComponent
  extends FormFieldWidget
  implements FormValueControl<string | null | undefined>
{
  readonly rows = input(4);
  readonly placeholder = input('');
  readonly maxLength = input<number>();
  /** Another spelling of the same length, like capitals, which the text takes while it is typed. */
  readonly spelling = input<(text: string) => string>();
  readonly value = model<string | null | undefined>('');

  /** Of a text that was pasted the browser may have cut off the rest. */
  protected readonly isFull = computed(
    () => !this.readonly() && (this.value()?.length ?? 0) >= (this.maxLength() ?? Infinity),
  );

  protected write(area: HTMLTextAreaElement, event?: Event): void {
    const spelling = isComposing(event) ? undefined : this.spelling();
    const text = spelling?.(area.value) ?? area.value;
    if (text !== area.value) {
      // A text that is set from outside takes the caret to its end.
      const caret = area.selectionStart;
      area.value = text;
      area.setSelectionRange(caret, caret);
    }
    this.value.set(text);
  }
}
