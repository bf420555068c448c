import { Component, computed, input, output } from '@angular/core';
import { ratingScales } from './rating-scales';

let lines = 0;

/** One scale to rate on, as a row of boxes of which one holds. It can be tapped again: a section is rated anew. */
@Component({
  selector: 'app-rating-line',
  template: `
    <span aria-hidden="true">{{ scale() }}</span>
    <div role="radiogroup" [attr.aria-label]="scale() + ': ' + of()">
      @for (option of choices(); track $index) {
        <label>
          <input
            type="radio"
            [name]="name"
            [attr.aria-label]="heard(option)"
            [checked]="option === value()"
            [disabled]="isViewOnly()"
            (click)="rated.emit(option)"
          />
          {{ option }}
        </label>
      }
    </div>
    <small aria-hidden="true">{{ meaning() }}</small>
  `,
  styleUrl: './rating-line.component.scss',
})
export class RatingLineComponent {
  readonly scale = input.required<'Experience' | 'Frequency'>();
  /** What is rated, for those who hear it. */
  readonly of = input.required<string>();
  readonly options = input<readonly (number | string)[] | null>();
  readonly value = input<string>();
  readonly isViewOnly = input(false);
  readonly rated = output<string>();

  protected readonly name = `rating-${lines++}`;
  /** The words of the chosen number. */
  protected readonly meaning = computed(() => this.wordsOf(this.value()));
  // Answers are texts; checklists may count in numbers.
  protected readonly choices = computed(() => (this.options() ?? []).map(String));

  /** A number alone says nothing to who can't see the words above the list. */
  protected heard(option: string): string {
    return [option, this.wordsOf(option)].filter(Boolean).join(', ');
  }

  private wordsOf(option: string | undefined): string | undefined {
    const { entries } = ratingScales.find(({ scale }) => scale === this.scale()) ?? {};
    return entries?.[Number(option) - 1]?.join(' ');
  }
}
