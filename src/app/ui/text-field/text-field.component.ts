import { Component, computed, effect, input, model, signal } from '@angular/core';
import { type FormValueControl, transformedValue } from '@angular/forms/signals';
import { isComposing } from '@app/core/forms/spelling';
import { FieldLabelComponent } from '../field/field-label.component';
import { FormFieldWidget } from '../field/form-field-widget';
import { FocusElementDirective } from '../focus-element/focus-element.directive';
import { IconComponent } from '../icon/icon.component';
import {
  fillsMask,
  fitToMask,
  isFromAbroad,
  isPhone,
  type MaskClasses,
  matchMask,
  mendInMask,
  placeAfterDigit,
  showInMask,
  valueInMask,
} from './mask';

/**
 * One line of text; a password can be shown and masked again. With a mask such as "(000) 000-0000" a number
 * takes that form while it is typed, and keeps its punctuation in the value.
 * `<app-text-field label="Phone" type="tel" mask="(000) 000-0000" [formField]="contactForm.phone" />`
 */
@Component({
  selector: 'app-text-field',
  hostDirectives: [FocusElementDirective],
  imports: [FieldLabelComponent, IconComponent],
  templateUrl: './text-field.component.html',
  styleUrl: './text-field.component.scss',
})
export class TextFieldComponent extends FormFieldWidget implements FormValueControl<TextValue> {
  readonly type = input<'text' | 'email' | 'tel' | 'password'>('text');
  /** As browsers and password managers know it: "username", "current-password", … */
  readonly autocomplete = input('off');
  /** The keys that the phone offers, where `type` doesn't tell: "numeric", "decimal". */
  readonly inputmode = input<string>();
  readonly placeholder = input('');
  /** What the answer needs, told before it is wrong. */
  readonly hint = input<string>();
  readonly mask = input<string>();
  /** Stands before what is typed, and is no part of it: "1:". */
  readonly prefix = input('');
  readonly maxLength = input<number>();
  /** Another spelling, like capitals, which the text takes while it is typed; of the same length without a mask. */
  readonly spelling = input<(text: string) => string>();
  /** Stands in the place of a text that nobody beside the person shall read, until the field is entered. */
  readonly cover = input<string>();
  /** What the letters of the mask take, where that is something of its own: `{ ...MASK_CLASSES, h: /[0-9a-f]/ }`. */
  readonly maskClasses = input<MaskClasses>();
  /** Whether a phone number may be one from abroad: then half a number is told how those begin. */
  readonly namesAbroad = input(true);
  readonly dirty = input(false);
  /** Leaving the field half filled empties it. */
  readonly clearIfNotMatch = input(false);
  readonly value = model<TextValue>('');

  protected readonly shown = signal(false);
  /** The text as it was when the field was entered; none while it isn't. */
  private readonly enteredWith = signal<string | undefined>(undefined);
  protected readonly inputType = computed(() => (this.shown() ? 'text' : this.type()));
  /** A stored number is shown in the form of its mask, and saved as it came unless it is mended here. */
  protected readonly text = transformedValue<TextValue, string>(this.value, {
    format: (value) => this.fit(String(value ?? ''), showInMask),
    parse: (text) => ({ value: valueInMask(text, this.mask()), error: this.maskFault(text) }),
  });

  protected readonly hintId = `${this.id}-hint`;
  protected readonly descriptionIds = computed(() =>
    [this.hint() && this.hintId, this.error() && this.errorId].filter(Boolean).join(' '),
  );

  protected readonly visibleText = computed(() => {
    const cover = this.enteredWith() === undefined ? this.cover() : undefined;
    return (this.text() && cover) || this.text();
  });

  protected readonly visiblePrefix = computed(() =>
    this.enteredWith() !== undefined || this.text() ? this.prefix() : '',
  );

  constructor() {
    super();
    // A draft brings back half a number as it was typed: that is no more complete than before.
    effect(() => {
      const text = this.text();
      if (this.dirty() && this.maskFault(text)) this.text.set(text);
    });
  }

  protected enter(field: HTMLInputElement): void {
    this.enteredWith.set(this.text());
    if (this.cover() === undefined) return;
    // The Tab key has selected the cover. Behind a whole number, where the caret would stand, no digit is taken.
    field.value = this.text();
    if (matchMask(this.text(), this.mask() ?? '')) field.select();
  }

  protected leave(field: HTMLInputElement): void {
    const isChanged = this.text() !== this.enteredWith();
    this.enteredWith.set(undefined);
    const mask = this.mask();
    // A phone's keyboard leaves a space behind the word that it has suggested.
    if (isChanged && !mask && this.type() !== 'password') this.text.set(this.text().trimEnd());
    if (this.clearIfNotMatch() && mask && this.text() && !matchMask(this.text(), mask)) {
      this.value.set(null);
    }
    // The point that ended a whole number has done its work.
    const whole = valueInMask(this.text(), mask);
    if (this.text() === `${whole}.`) this.text.set(whole);
    // Left in the same moment, as by a password manager, it was never drawn as entered: the cover would stay away.
    field.value = this.visibleText();
    this.touch.emit();
  }

  protected write(field: HTMLInputElement, event?: Event): void {
    const caret = field.selectionStart ?? field.value.length;
    const isAtEnd = caret === field.value.length;
    const digitsBefore = field.value.slice(0, caret).replace(/\D/g, '').length;
    const staysAsTyped = !this.mask() && isComposing(event);
    const text = staysAsTyped
      ? field.value
      : this.fit(this.spell(field.value), isAtEnd ? fitToMask : mendInMask);
    if (text !== field.value) {
      field.value = text;
      const inMask = isAtEnd ? text.length : placeAfterDigit(text, digitsBefore);
      const place = this.mask() ? inMask : caret;
      // An e-mail field has no caret to ask for, and takes none.
      if (field.selectionStart !== null) field.setSelectionRange(place, place);
    }
    this.text.set(text);
  }

  protected hideShow(): void {
    this.shown.update((shown) => !shown);
  }

  private fit(whole: string, into = fitToMask): string {
    const mask = this.mask();
    const prefix = this.prefix();
    // Old records hold it, too: "1:4".
    const text = prefix && whole.startsWith(prefix) ? whole.slice(prefix.length) : whole;
    return mask ? into(text, mask, this.maskClasses()) : this.spell(text);
  }

  private spell(text: string): string {
    const seen = this.type() === 'password' ? text : text.replace(UNSEEN, '');
    return this.spelling()?.(seen) ?? seen;
  }

  private maskFault(text: string) {
    const mask = this.mask();
    if (!mask || !text || fillsMask(text, mask, this.maskClasses())) return undefined;
    const isAbroad = isFromAbroad(text, mask);
    // The form itself says that it takes none.
    if (isAbroad && !this.namesAbroad()) return undefined;
    // No line ends within the number.
    const whole = mask.replaceAll('-', '\u2011');
    const message = `Please enter all digits: ${isAbroad ? 'also those of the country' : whole}`;
    const lacksPlus = this.namesAbroad() && isPhone(mask) && !text.startsWith('+');
    return {
      kind: 'mask',
      message: lacksPlus ? `${message}. A number from abroad begins with “+”.` : message,
    };
  }
}

/** Marks of no width that a paste may bring; not the two that join letters, or signs into one picture. */
const UNSEEN = /(?![\u200C\u200D])\p{Cf}/gu;

/** Records hold null for an empty text; a number is shown as it is, and becomes a text when it is mended. */
type TextValue = string | number | null | undefined;
