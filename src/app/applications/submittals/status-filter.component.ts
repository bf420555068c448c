import { Component, computed, input, output, signal } from '@angular/core';
import { ICON_CHECK_ORANGE, ICON_DOWN_ARROW_JD, ICON_UP_ARROW_JD } from '@app/core/app-icons';
import { closesAside } from '@app/core/navigation/ways-back';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { SubmittalFilter, SubmittalStatus } from '../submittal-rules';

/** Shows which applications are listed, and opens the other choices below. */
@Component({
  selector: 'app-status-filter',
  imports: [IconComponent],
  template: `
    <button
      #current
      type="button"
      class="current"
      aria-controls="statuses"
      [attr.aria-expanded]="isOpen()"
      (click)="isOpen.set(!isOpen())"
    >
      <span class="app-hidden-text">Shown:</span>
      {{ shown() }}
      <app-icon [src]="isOpen() ? up : down" />
    </button>
    @if (isOpen()) {
      <div id="statuses" class="app-card" role="group" aria-label="Applications shown">
        @for (filter of filters(); track filter.value) {
          @if ($index === 1) {
            <p>{{ heading() }}</p>
          }
          <button
            type="button"
            role="checkbox"
            [attr.aria-checked]="filter.value === chosen()"
            (click)="choose(filter.value); current.focus()"
          >
            {{ filter.label }}
            @if (filter.value === chosen()) {
              <img [src]="check" alt="" width="20" height="20" />
            }
          </button>
        }
      </div>
    }
  `,
  styleUrl: '../../ui/list/list-choice.scss',
  host: { '(keydown.escape)': 'isOpen.set(false)' },
})
export class StatusFilterComponent {
  readonly filters = input.required<readonly SubmittalFilter[]>();
  readonly chosen = input.required<SubmittalStatus | null>();
  /** Stands above the single statuses. */
  readonly heading = input.required<string>();
  readonly chooseStatus = output<SubmittalStatus | null>();

  protected readonly isOpen = signal(false);
  protected readonly shown = computed(
    () => this.filters().find((each) => each.value === this.chosen())?.label,
  );
  protected readonly up = ICON_UP_ARROW_JD;
  protected readonly down = ICON_DOWN_ARROW_JD;
  protected readonly check = ICON_CHECK_ORANGE;

  constructor() {
    closesAside(this.isOpen);
  }

  protected choose(status: SubmittalStatus | null): void {
    this.isOpen.set(false);
    this.chooseStatus.emit(status);
  }
}
