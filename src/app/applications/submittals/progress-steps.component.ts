import { Component, computed, input } from '@angular/core';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { ProgressStep } from '../submittal-rules';

/** The stations of an application; those that it has passed stand out. */
@Component({
  selector: 'app-progress-steps',
  imports: [IconComponent],
  template: `
    <ol [class.faint]="isFaint()" [class.many]="steps().length > 2">
      @for (step of steps(); track step.statusText) {
        <li
          [class.active]="step.isActive"
          [attr.aria-current]="step.isActive && $index === reached() ? 'step' : null"
        >
          <span class="mark"><app-icon [src]="step.fileIcon" /></span>
          <span class="name" [class.current]="$index === reached()">{{ step.statusText }}</span>
        </li>
      }
    </ol>
  `,
  styles: `
    :host {
      display: block;
      container-type: inline-size;
      /* A tap is meant for the card. */
      pointer-events: none;
    }

    ol {
      display: flex;
      margin: var(--app-space-1) 0 0;
      padding: 0;
      list-style: none;
    }

    li {
      position: relative;
      display: grid;
      /* By the length of its name, so that no two read as one. */
      flex: 1 1 auto;
      grid-template-columns: minmax(0, 1fr);
      gap: 2px;
      justify-items: center;
      min-width: 0;
      color: var(--app-muted);
      font-size: 0.75rem;
      font-weight: 600;
      white-space: nowrap;
    }

    /* Half of the way from the one before, and to the next. */
    li + li::before,
    li:not(:last-child)::after {
      position: absolute;
      top: 17px;
      inset-inline: 0 calc(50% + 20px);
      height: 2px;
      background: var(--app-line);
      content: '';
    }

    li:not(:last-child)::after {
      inset-inline: calc(50% + 20px) 0;
    }

    .mark {
      display: grid;
      place-items: center;
      width: 36px;
      height: 36px;
      border-radius: 50%;
      background: var(--app-ground);

      app-icon {
        width: 20px;
        height: 20px;
      }
    }

    .active {
      color: var(--app-primary);

      .mark {
        background: var(--app-primary-soft);
      }
    }

    li + .active::before,
    li:has(+ .active)::after {
      background: var(--app-primary);
    }

    /* No room for all names: the one that counts stays. */
    @container (max-width: 19rem) {
      .many .name:not(.current) {
        width: 1px;
        height: 1px;
        overflow: hidden;
        clip-path: inset(50%);
      }

      /* The marks then stand evenly, whatever that name's length. */
      .many li {
        flex-basis: 0;
      }
    }

    /* Large text stays on the card. */
    @container (max-width: 13rem) {
      .many li:first-child .current {
        justify-self: start;
      }

      .many li:last-child .current {
        justify-self: end;
      }
    }

    .faint .mark {
      opacity: 0.75;
    }
  `,
})
export class ProgressStepsComponent {
  readonly steps = input.required<readonly ProgressStep[]>();
  /** Nobody tells how far it really is. */
  readonly isFaint = input(false);

  protected readonly reached = computed(() =>
    Math.max(0, this.steps().filter(({ isActive }) => isActive).length - 1),
  );
}
