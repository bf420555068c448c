import { computed, Directive, ElementRef, inject, Injector, input, output } from '@angular/core';
import { type FieldTree, FormField, type ValidationError } from '@angular/forms/signals';
import { canBeAnswered } from '@app/core/forms/form-rules';
import { REQUIRED_MESSAGE } from '@app/core/forms/required-message';

/** Another answer that comes first. */
export interface AwaitedAnswer {
  /** What the field says meanwhile: "Choose a state first". */
  readonly hint: string;
  /** Where it is given, if in the same form. */
  readonly field?: FieldTree<unknown>;
}

let fields = 0;

/**
 * What all widgets of a form have in common. `[formField]` sets everything here but the label. A widget
 * shows the label, marked when an answer is needed, and once the person has been there its first error.
 */
@Directive({
  host: {
    class: 'app-field',
    '[class.sending]': 'isSending()',
    '[hidden]': 'hidden() || waitsInVain()',
  },
})
export abstract class FormFieldWidget {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  readonly label = input.required<string>();

  readonly required = input(false);
  readonly disabled = input(false);
  readonly disabledReasons = input<readonly { readonly message?: string }[]>([]);
  readonly readonly = input(false);
  readonly hidden = input(false);
  readonly errors = input<readonly ValidationError.WithOptionalFieldTree[]>([]);
  readonly touched = input(false);
  /** The person has left the field, or closed its sheet. */
  readonly touch = output();

  readonly waitsFor = input<AwaitedAnswer>();
  readonly isUnanswerable = computed(() => {
    const awaited = this.waitsFor();
    if (!awaited) return this.hasNoChoices();
    return awaited.field !== undefined && !canBeAnswered(awaited.field());
  });

  /** This form doesn't ask for what comes first, so nobody could ever answer here. */
  protected readonly waitsInVain = computed(() => this.waitsFor()?.field?.().hidden() ?? false);

  /** Nobody can change it meanwhile, but it isn't text yet. */
  protected readonly isSending = computed(
    () => this.injector.get(FormField, null, { self: true })?.state().submitting() ?? false,
  );

  readonly id = `field-${fields++}`;
  readonly errorId = `${this.id}-error`;
  readonly isWrong = computed(() => this.touched() && this.errors().length > 0);
  /** What has to be answered before: "Choose a profession first". */
  readonly disabledReason = computed(() => this.disabledReasons()[0]?.message);
  readonly error = computed(() => {
    if (!this.isWrong()) return undefined;
    const [first] = this.errors();
    return (
      this.errors().find((each) => each.message)?.message ??
      (first?.kind === 'required' ? (first.message ?? REQUIRED_MESSAGE) : undefined)
    );
  });

  /** Who is led to a field that waits begins with what it waits for. */
  focus(options?: FocusOptions): void {
    const first = this.waitsFor()?.field?.();
    if (first) first.focusBoundControl(options);
    else this.host.querySelector<HTMLElement>(`#${this.id}`)?.focus(options);
  }

  protected hasNoChoices(): boolean {
    return false;
  }
}
