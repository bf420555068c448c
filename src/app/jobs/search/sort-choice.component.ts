import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';
import { ICON_CHECK_ORANGE, ICON_DOWN_ARROW_JD, ICON_UP_ARROW_JD } from '@app/core/app-icons';
import { closesAside } from '@app/core/navigation/ways-back';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { SortOption } from '../sort-options';

/** Shows what the list is sorted by, and opens the other choices below. */
@Component({
  selector: 'app-sort-choice',
  imports: [IconComponent],
  template: `
    <button
      #current
      type="button"
      class="current"
      [attr.aria-expanded]="isOpen()"
      aria-controls="sort-choices"
      (click)="isOpen.set(!isOpen())"
    >
      <span class="app-hidden-text">Sort By</span>
      {{ chosen()?.name }}
      <app-icon [src]="isOpen() ? up : down" />
    </button>
    @if (isOpen()) {
      <div #choices id="sort-choices" class="app-card" role="group" aria-label="Sort By">
        <p aria-hidden="true">Sort By</p>
        @for (option of options(); track option.value) {
          <button
            type="button"
            role="checkbox"
            [attr.aria-checked]="option.isChecked"
            (click)="choose.emit(option); current.focus()"
          >
            {{ option.name }}
            @if (option.isChecked) {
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
export class SortChoiceComponent {
  readonly options = input.required<readonly SortOption[]>();
  readonly isOpen = model(false);
  readonly choose = output<SortOption>();

  private readonly choices = viewChild<ElementRef<HTMLElement>>('choices');

  constructor() {
    closesAside(this.isOpen);
    // On a low screen they would open out of sight, below the tab bar.
    afterRenderEffect(() => this.choices()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }

  protected readonly chosen = computed(() => this.options().find((option) => option.isChecked));
  protected readonly up = ICON_UP_ARROW_JD;
  protected readonly down = ICON_DOWN_ARROW_JD;
  protected readonly check = ICON_CHECK_ORANGE;
}
