import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';
import { ICON_CHECK_ORANGE, ICON_DOWN_ARROW_JD, ICON_UP_ARROW_JD } from '@app/core/app-icons';
import { closesAside } from '@app/core/navigation/ways-back';
import { IconComponent } from '../icon/icon.component';

interface ListChoice<Value> {
  readonly label: string;
  readonly value: Value;
}

/** Shows what a list goes by, and opens the other choices below. */
@Component({
  selector: 'app-list-choice',
  imports: [IconComponent],
  template: `
    <button
      #current
      type="button"
      class="current"
      aria-controls="list-choices"
      [attr.aria-expanded]="isOpen()"
      (click)="isOpen.set(!isOpen())"
    >
      <span class="app-hidden-text">{{ name() }}</span>
      {{ shown() }}
      <app-icon [src]="isOpen() ? up : down" />
    </button>
    @if (isOpen()) {
      <div #choices id="list-choices" class="app-card" role="group" [attr.aria-label]="name()">
        @for (option of options(); track option.value) {
          @if ($index === headingAt()) {
            <p>{{ heading() }}</p>
          }
          <button
            type="button"
            role="checkbox"
            [attr.aria-checked]="option.value === chosen()"
            (click)="pick(option.value); current.focus()"
          >
            {{ option.label }}
            @if (option.value === chosen()) {
              <img [src]="check" alt="" width="20" height="20" />
            }
          </button>
        }
      </div>
    }
  `,
  styleUrl: './list-choice.component.scss',
  host: { '(keydown.escape)': 'isOpen.set(false)' },
})
export class ListChoiceComponent<Value> {
  /** What is chosen here, for who doesn't see it: "Sort By". */
  readonly name = input.required<string>();
  readonly options = input.required<readonly ListChoice<Value>[]>();
  readonly chosen = input.required<Value>();
  readonly heading = input.required<string>();
  /** The number of choices above the heading. */
  readonly headingAt = input(0);
  readonly isOpen = model(false);
  readonly choose = output<Value>();

  private readonly choices = viewChild<ElementRef<HTMLElement>>('choices');
  protected readonly shown = computed(
    () => this.options().find(({ value }) => value === this.chosen())?.label,
  );
  protected readonly up = ICON_UP_ARROW_JD;
  protected readonly down = ICON_DOWN_ARROW_JD;
  protected readonly check = ICON_CHECK_ORANGE;

  constructor() {
    closesAside(this.isOpen);
    // On a low screen they would open out of sight, below the tab bar.
    afterRenderEffect(() => this.choices()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }

  protected pick(value: Value): void {
    this.isOpen.set(false);
    this.choose.emit(value);
  }
}
