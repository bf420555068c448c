import { Component, input } from '@angular/core';
import { SortField } from '@app/core/options';
import { SafeHtmlPipe } from '../pipes/safe-html.pipe';
import { openPopover } from '../sheet';
import { type SortChoice, SortMenuComponent } from '../sort-menu/sort-menu.component';
import { CloseBubbleComponent } from './close-bubble.component';

interface InfoOptions {
  /** May hold line breaks, bold text and links. */
  readonly message: string;
  /** The tap at which it opens. */
  readonly event?: Event;
  readonly cssClass?: string | string[];
}

/** The small text behind an info icon, or the sort menu of a list. */
@Component({
  selector: 'app-info-popover',
  imports: [CloseBubbleComponent, SafeHtmlPipe, SortMenuComponent],
  template: `
    @if (isInfoPopover()) {
      <p class="message app-contained" [innerHTML]="message() | safeHtml"></p>
      <app-close-bubble />
    }
    @if (isSortMenu()) {
      <app-sort-menu
        [isShiftSortMenu]="isShiftSortMenu()"
        [sortOption]="sortOption()"
        (choose)="tell($event)"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .message {
      margin: 0;
      padding: var(--app-space-3) var(--app-space-4);
      color: var(--app-ink);
      /* As in an alert: a long one is read at a glance, also below the middle of a small screen. */
      font-size: min(var(--app-text-medium), 6vw);
      line-height: 1.45;
      overflow-wrap: anywhere;
    }
  `,
})
export class InfoPopoverComponent {
  readonly message = input<string>();
  readonly isInfoPopover = input(true);
  readonly isSortMenu = input(false);
  readonly isShiftSortMenu = input(false);
  readonly sortOption = input<string>(SortField.ClosestToHome);
  readonly onButtonClick = input<(value: string, order?: 1 | -1) => void>();

  /** Completes when the bubble stands; a tap beside it closes it. */
  static async open(options: InfoOptions): Promise<void> {
    const { event, cssClass = 'updated-info-popover', message } = options;
    await openPopover({
      component: InfoPopoverComponent,
      componentProps: { message },
      htmlAttributes: { role: 'dialog', 'aria-label': 'Information' },
      cssClass,
      event,
    });
  }

  protected tell({ value, order }: SortChoice): void {
    if (order) this.onButtonClick()?.(value, order);
    else this.onButtonClick()?.(value);
  }
}
