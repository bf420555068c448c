import {
  Component,
  type ElementRef,
  computed,
  input,
  model,
  output,
  signal,
  viewChild,
} from '@angular/core';
import type { FormValueControl, ValidationError } from '@angular/forms/signals';
import { IconComponent } from '../icon/icon.component';

let fields = 0;

/** One line of text with its label and its first error; a password can be shown and masked again. */
@Component({
  selector: 'app-text-field',
  imports: [IconComponent],
  templateUrl: './text-field.component.html',
  styleUrl: './text-field.component.scss',
  host: { class: 'app-field' },
})
export class TextFieldComponent implements FormValueControl<string> {
  readonly label = input.required<string>();
  readonly type = input<'text' | 'email' | 'tel' | 'password'>('text');
  /** As browsers and password managers know it: "username", "current-password", … */
  readonly autocomplete = input('off');
  readonly value = model('');
  readonly errors = input<readonly ValidationError.WithOptionalFieldTree[]>([]);
  readonly touched = input(false);
  readonly disabled = input(false);
  readonly touch = output();

  protected readonly id = `text-field-${String(fields++)}`;
  protected readonly shown = signal(false);
  protected readonly inputType = computed(() => (this.shown() ? 'text' : this.type()));
  protected readonly error = computed(() =>
    this.touched() ? this.errors().find((each) => each.message)?.message : undefined,
  );
  private readonly input = viewChild.required<ElementRef<HTMLInputElement>>('input');

  focus(options?: FocusOptions): void {
    this.input().nativeElement.focus(options);
  }

  protected write(event: Event): void {
    this.value.set((event.target as HTMLInputElement).value);
  }

  protected hideShow(): void {
    this.shown.update((shown) => !shown);
  }
}
