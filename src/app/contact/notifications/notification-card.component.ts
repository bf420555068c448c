import { Component, computed, input, output, signal } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { FormattedTextComponent, plainText } from '@app/ui/formatted-text/formatted-text.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { ListedNotification } from './notification-groups';

/** Characters of a detail that stand in the list until the person wants more. */
const SHORT = 40;

/** One notification of the list. A tap anywhere but on its own buttons opens what it speaks of. */
@Component({
  selector: 'app-notification-card',
  imports: [FormattedTextComponent, IconComponent],
  templateUrl: './notification-card.component.html',
  styleUrl: './notification-card.component.scss',
  host: {
    class: 'app-card',
    '[class.unread]': 'item().unread',
    '(click)': 'open($event)',
  },
})
export class NotificationCardComponent {
  readonly item = input.required<ListedNotification>();
  readonly opened = output();
  readonly pinWanted = output();
  readonly removeWanted = output();

  readonly isShowMore = signal(false);
  protected readonly date = computed(() =>
    formatDate(this.item().createdDateZoned, 'MM/DD/YYYY hh:mm a'),
  );
  /** Some say all in their title. */
  protected readonly detail = computed(() => this.item().notificationDetail ?? '');
  protected readonly start = computed(() => {
    const text = plainText(this.detail());
    return text.length > SHORT ? text.slice(0, SHORT).trimEnd() : undefined;
  });
  protected readonly assignment = computed(() => {
    const { category, subCategory } = this.item();
    if (category !== 'ASSIGNMENT') return undefined;
    if (subCategory === 'ASSIGNMENT_STARTING') return { text: 'Starting', colour: 'success' };
    return subCategory === 'ASSIGNMENT_ENDING' ? { text: 'Ending', colour: 'danger' } : undefined;
  });

  protected open(tap: Event): void {
    // A link in the text would lead out of the app, past what the notification is about.
    tap.preventDefault();
    this.opened.emit();
  }

  protected toggleDetail(tap: Event): void {
    tap.stopPropagation();
    this.isShowMore.update((isShown) => !isShown);
  }

  protected pin(tap: Event): void {
    tap.stopPropagation();
    this.pinWanted.emit();
  }

  protected remove(tap: Event): void {
    tap.stopPropagation();
    this.removeWanted.emit();
  }
}
