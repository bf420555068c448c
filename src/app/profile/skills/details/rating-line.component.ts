import { Component, computed, input, output } from '@angular/core';
import { type Scale, legends } from './rating-legends';

let lines = 0;

/** One scale to rate on, as a row of boxes of which one holds. It can be tapped again: a section is rated anew. */
@Component({
  selector: 'app-rating-line',
  template: `
    <span aria-hidden="true">{{ scale() }}</span>
    <div role="radiogroup" [attr.aria-label]="scale() + ': ' + of()">
      @for (option of choices(); track $index) {
        @let meaning = meanings()[option];
        <label>
          <input
            type="radio"
            [name]="name"
            [attr.aria-label]="meaning ? option + ', ' + meaning : null"
            [checked]="option === value()"
            [disabled]="isViewOnly()"
            (click)="rated.emit(option)"
          />
          {{ option }}
        </label>
      }
    </div>
  `,
  styleUrl: './rating-line.component.scss',
})
export class RatingLineComponent {
  readonly scale = input.required<Scale>();
  /** What is rated, for those who hear it. */
  readonly of = input.required<string>();
  readonly options = input<readonly (number | string)[] | null>();
  readonly value = input<string>();
  readonly isViewOnly = input(false);
  readonly rated = output<string>();

  protected readonly name = `rating-${lines++}`;
  // Answers are texts; checklists may count in numbers.
  protected readonly meanings = computed((): Readonly<Record<string, string>> => {
    const entries = legends.find(({ scale }) => scale === this.scale())?.entries ?? [];
    return Object.fromEntries(entries.map((lines, index) => [index + 1, lines.join(' ')]));
  });
  protected readonly choices = computed(() => (this.options() ?? []).map(String));
}
