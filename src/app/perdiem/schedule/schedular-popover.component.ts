import { Component } from '@angular/core';
import { CloseBubbleComponent } from '@app/ui/info-popover/close-bubble.component';
import { openPopover } from '@app/ui/sheet';
import { scheduleKey } from './schedule-key.component';

/** The schedule's key in large, wherever the page is scrolled to. */
@Component({
  selector: 'app-schedular-popover',
  imports: [CloseBubbleComponent],
  template: `
    @for (block of blocks; track block.title) {
      <h2>{{ block.title }}</h2>
      <ul>
        @for (row of block.rows; track row.text) {
          <li>
            {{ row.text }}
            @for (mark of row.marks; track mark) {
              <i [class]="mark"></i>
            }
          </li>
        }
      </ul>
    }
    <app-close-bubble />
  `,
  styles: `
    :host {
      display: block;
      padding: var(--app-space-4);
    }

    h2 {
      border-bottom: 1px solid var(--app-line);
      padding-bottom: 6px;
    }

    ul {
      margin: 0 0 var(--app-space-3);
      padding: 0;
      list-style: none;

      &:last-of-type {
        margin-bottom: 0;
      }
    }

    li {
      display: flex;
      gap: var(--app-space-2);
      align-items: center;
      min-height: 36px;
    }

    i {
      flex: none;
      width: min(0.75rem, 14px);
      aspect-ratio: 1;
    }

    i:first-of-type {
      margin-inline-start: auto;
    }

    i:not(.vx-triangle) {
      border-radius: 50%;

      /* In the middle below the days. */
      &:last-child {
        margin-inline-end: 5px;
      }
    }

    /* A day of the calendar, drawn small. */
    .vx-triangle {
      width: min(1.375rem, 24px);
      box-shadow: 0 0 0 1px var(--app-line);
    }
  `,
})
export class SchedularPopoverComponent {
  protected readonly blocks = scheduleKey;

  /** At the tapped icon; a tap beside it closes it. */
  static async open(event: Event): Promise<void> {
    await openPopover({
      component: SchedularPopoverComponent,
      cssClass: 'updated-info-popover',
      htmlAttributes: { role: 'dialog', 'aria-label': 'Schedule key' },
      event,
    });
  }
}
