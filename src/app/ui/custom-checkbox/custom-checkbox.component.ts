import { Component, DestroyRef, Input, inject, input, output, signal } from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { TickComponent } from '../pick-list/tick.component';

/** In the form that Ionic's own checkbox gives it. */
export interface CheckboxChange {
  readonly detail: { readonly checked: boolean };
}

/** The app's tick box: a form control that holds true or false. */
@Component({
  selector: 'custom-checkbox',
  imports: [TickComponent],
  templateUrl: './custom-checkbox.component.html',
  styleUrl: './custom-checkbox.component.scss',
  host: { '[attr.slot]': 'slot()' },
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: CustomCheckboxComponent, multi: true }],
})
export class CustomCheckboxComponent implements ControlValueAccessor {
  private readonly destroyRef = inject(DestroyRef);

  readonly label = input<string>();
  /** Names a box without a label for screen readers. */
  readonly ariaLabel = input<string>();
  readonly labelClass = input<string>();
  readonly iconClass = input<string>();
  readonly class = input<string>();
  readonly slot = input<string>();

  // Taken so that a page can pass what Ionic's checkbox takes; they change nothing.
  readonly color = input<string>();
  readonly indeterminate = input(false);
  readonly justify = input('space-between');
  readonly labelPlacement = input('start');
  readonly legacy = input<boolean>();
  readonly name = input<string>();
  readonly multiSelect = input(true);
  readonly mandatorySelection = input(false);

  // Setters, because of these, and of a form's own value, the one that is set last decides.
  @Input() set checked(checked: boolean) {
    this.ticked.set(checked);
  }
  @Input() set value(value: string) {
    this.text.set(value);
    this.ticked.set(value === 'on');
  }
  get value(): string {
    return this.text();
  }
  @Input() set disabled(disabled: boolean) {
    this.locked.set(disabled);
  }

  readonly ionChange = output<CheckboxChange>();

  protected readonly ticked = signal(false);
  protected readonly locked = signal(false);
  private readonly text = signal('off');
  private readonly listeners: { change?: (checked: boolean) => void; touched?: () => void } = {};

  /** Flips the box, as a tap does. */
  onClick(): void {
    if (this.locked()) return;
    this.ticked.update((ticked) => !ticked);
    this.listeners.change?.(this.ticked());
    this.listeners.touched?.();
    // The page's model holds the new value by then.
    setTimeout(() => {
      if (!this.destroyRef.destroyed) this.ionChange.emit({ detail: { checked: this.ticked() } });
    }, 10);
  }

  writeValue(checked: boolean | null): void {
    this.ticked.set(checked === true);
  }
  registerOnChange(listener: (checked: boolean) => void): void {
    this.listeners.change = listener;
  }
  registerOnTouched(listener: () => void): void {
    this.listeners.touched = listener;
  }
  setDisabledState(disabled: boolean): void {
    this.locked.set(disabled);
  }
}
