import {
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  model,
  signal,
  viewChild,
} from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { SoftKeyboard } from '@app/core/device/soft-keyboard';
import { type Amount, amountOf } from '@app/core/money';
import { FieldLabelComponent } from '@app/ui/field/field-label.component';
import { FormFieldWidget } from '@app/ui/field/form-field-widget';
import { typedWhole } from '@app/ui/text-field/mask';

/** An amount in whole dollars, which shows its cents once the field is left. */
@Component({
  selector: 'app-travel-allowance',
  imports: [FieldLabelComponent],
  template: `
    <label [for]="id" [appLabelOf]="this"></label>
    <div class="line">
      <span aria-hidden="true">$</span>
      <input
        #input
        class="app-box"
        inputmode="numeric"
        autocomplete="off"
        maxlength="6"
        [id]="id"
        [value]="text()"
        [disabled]="disabled()"
        [readOnly]="readonly()"
        [attr.aria-required]="required()"
        [attr.aria-invalid]="isWrong()"
        [attr.aria-describedby]="error() ? errorId : null"
        (focus)="begin(input)"
        (input)="write(input)"
        (keydown.enter)="input.blur()"
        (blur)="leave()"
      />
    </div>
    @if (error(); as message) {
      <p class="app-error" [id]="errorId">{{ message }}</p>
    }
  `,
  styleUrl: './travel-allowance.component.scss',
})
export class TravelAllowanceComponent extends FormFieldWidget implements FormValueControl<Amount> {
  readonly value = model<Amount>(null);

  /** What is typed, while it is typed. */
  private readonly draft = signal<string | undefined>(undefined);
  protected readonly text = computed(
    () => this.draft() ?? amountOf(this.value())?.toFixed(2) ?? '',
  );

  private readonly keyboard = inject(SoftKeyboard);
  private readonly input = viewChild.required<ElementRef<HTMLInputElement>>('input');

  constructor() {
    super();
    // Android's back button closes the keyboard and leaves the focus: the pay would wait for more to be typed.
    effect(() => {
      if (!this.keyboard.isUp()) this.input().nativeElement.blur();
    });
  }

  protected begin(field: HTMLInputElement): void {
    if (this.readonly()) return;
    // A zero would stand before whatever is typed.
    const amount = amountOf(this.value());
    const text = amount ? String(Math.trunc(amount)) : '';
    this.draft.set(text);
    // Who comes by the Tab key has all of it selected, and types over it. Another text would undo that.
    field.value = text;
    field.select();
  }

  protected write(field: HTMLInputElement): void {
    const text = typedWhole(field.value);
    if (text !== field.value) field.value = text;
    this.draft.set(text);
    this.value.set(amountOf(text) ?? null);
  }

  protected leave(): void {
    this.draft.set(undefined);
    this.touch.emit();
  }
}
