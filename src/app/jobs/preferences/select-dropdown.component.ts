import { Component, computed, input, output, signal } from '@angular/core';
import { closesAside } from '@app/core/navigation/ways-back';
import { IconComponent } from '@app/ui/icon/icon.component';
import { TickRowComponent } from '@app/ui/pick-list/tick-row.component';

export interface DropdownItem {
  readonly id: number | string;
  /** Older records may have none. */
  readonly name: string | null;
}

/** A title that unfolds into a list of names, of which one can be chosen. */
@Component({
  selector: 'app-select-dropdown',
  imports: [IconComponent, TickRowComponent],
  template: `
    <button
      type="button"
      class="title"
      aria-controls="dropdown-list"
      [attr.aria-expanded]="isOpen()"
      [disabled]="sorted()?.length === 0"
      (click)="toggle()"
    >
      <span>{{ title() }}</span>
      <app-icon
        [src]="isOpen() ? '/assets/icon/icon-angle-up.svg' : '/assets/icon/icon-angle-down.svg'"
      />
    </button>
    @if (isOpen() && sorted()?.length) {
      <div id="dropdown-list" class="app-card" role="radiogroup" [attr.aria-label]="name()">
        @for (item of sorted(); track item.id) {
          <button appTickRow [round]="true" [on]="item.id === selected()" (click)="select(item)">
            {{ item.name || 'Without a name' }}
          </button>
        }
      </div>
    }
  `,
  styleUrl: './select-dropdown.component.scss',
  host: { '(keydown.escape)': 'isOpen.set(false)' },
})
export class SelectDropdownComponent {
  /** None while they are on their way. */
  readonly items = input<readonly DropdownItem[]>();
  /** The id of the one in use. */
  readonly selected = input<DropdownItem['id']>();
  /** What the items are called together: "Saved Alerts". */
  readonly name = input.required<string>();
  readonly choose = output<DropdownItem>();
  /** It was opened without any. */
  readonly itemsWanted = output();

  protected readonly isOpen = signal(false);
  protected readonly sorted = computed(
    () =>
      this.items() &&
      [...(this.items() ?? [])].sort((one, other) =>
        (one.name ?? '').localeCompare(other.name ?? '', undefined, { sensitivity: 'base' }),
      ),
  );
  protected readonly title = computed(() => {
    if (this.items()?.length === 0) return `No ${this.name()}`;
    return this.items()?.find(({ id }) => id === this.selected())?.name ?? this.name();
  });

  constructor() {
    closesAside(this.isOpen);
  }

  protected toggle(): void {
    this.isOpen.update((isOpen) => !isOpen);
    if (this.isOpen() && !this.items()) this.itemsWanted.emit();
  }

  protected select(item: DropdownItem): void {
    this.isOpen.set(false);
    this.choose.emit(item);
  }
}
