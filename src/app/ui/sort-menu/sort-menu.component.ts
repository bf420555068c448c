import { Component, computed, inject, input, output } from '@angular/core';
import { ICON_CHECK_ORANGE } from '@app/core/app-icons';
import { SortField } from '@app/core/options';
import { SessionStore } from '@app/core/session/session-store';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';

export interface SortChoice {
  /** The field to sort by, or "cancel". */
  readonly value: string;
  /** Of shift lists: 1 ascending, -1 descending. */
  readonly order?: 1 | -1;
}

interface SortRow extends SortChoice {
  readonly text: string;
}

const shiftRows: readonly SortRow[] = [
  { text: 'Start Date', value: 'startDate', order: 1 },
  { text: 'Highest Pay', value: 'highestPay', order: -1 },
];

/**
 * The sorts of a job list or a shift list, as a menu in a popover; the one in force is ticked. The lists of today
 * have theirs above the first card.
 */
@Component({
  selector: 'app-sort-menu',
  imports: [CustomButtonsComponent],
  template: `
    <h2 id="sort-menu-title">Sort By</h2>
    <div role="group" aria-labelledby="sort-menu-title">
      @for (row of rows(); track row.value) {
        <button
          type="button"
          class="row"
          [attr.aria-pressed]="row.value === sortOption()"
          (click)="choose.emit(row)"
        >
          {{ row.text }}
          @if (row.value === sortOption()) {
            <img [src]="check" alt="" width="22" height="22" />
          }
        </button>
      }
    </div>
    <app-custom-buttons
      buttonText="Cancel"
      buttonType="app-btn-primary-dark"
      (click)="choose.emit({ value: 'cancel' })"
    />
  `,
  styleUrl: './sort-menu.component.scss',
})
export class SortMenuComponent {
  private readonly isSignedIn = Boolean(inject(SessionStore).hasAccessToken());

  readonly isShiftSortMenu = input(false);
  readonly sortOption = input<string>();
  readonly choose = output<SortChoice>();

  protected readonly check = ICON_CHECK_ORANGE;
  protected readonly rows = computed<readonly SortRow[]>(() =>
    this.isShiftSortMenu()
      ? shiftRows
      : [
          { text: 'Recently Posted', value: SortField.RecentlyPosted },
          // Without a profile there is no home to measure from.
          ...(this.isSignedIn ? [{ text: 'Closest to Home', value: SortField.ClosestToHome }] : []),
          { text: 'Highest Pay', value: SortField.HighestPay },
        ],
  );
}
