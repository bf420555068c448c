import { Component, computed, input, output } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { stepButton } from '@app/ui/custom-buttons/button-kinds';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { DoneMarkComponent } from '@app/ui/done-mark/done-mark.component';

/** One thing to sign: whether that is done, when it last changed, and the way there. */
@Component({
  selector: 'app-sign-card',
  imports: [CustomButtonsComponent, DoneMarkComponent],
  template: `
    <section class="app-card">
      <header class="app-marked">
        <h2>{{ name() }}</h2>
        <app-done-mark [isDone]="isDone()" />
      </header>
      @if (isDone() || lastUpdated()) {
        <!-- What is done has its day, which comes later than the rest. -->
        <p [style.visibility]="isAwaited() && !lastUpdated() ? 'hidden' : null">
          Last Updated:
          {{ lastUpdated() || (isAwaited() ? '00/00/0000 00:00' : 'not available right now') }}
        </p>
      }
      <app-custom-buttons
        [buttonType]="stepButton(!isNext())"
        [buttonText]="buttonText()"
        [isDisabled]="isClosed()"
        (click)="opened.emit()"
      />
    </section>
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--app-space-3);
    }

    p {
      color: var(--app-muted);
      font-size: var(--app-text-medium);
    }
  `,
})
export class SignCardComponent {
  readonly name = input.required<string>();
  readonly isDone = input.required<boolean | undefined>();
  /** What is to be done now. */
  readonly isNext = input.required<boolean>();
  readonly changed = input<string | null>();
  /** Whether the day is on its way. */
  readonly isAwaited = input(false);
  readonly buttonText = input.required<string>();
  /** It can't be signed twice. */
  readonly isClosed = input(false);
  readonly opened = output();

  protected readonly stepButton = stepButton;
  protected readonly lastUpdated = computed(() => formatDate(this.changed(), 'MM/DD/YYYY HH:mm'));
}
