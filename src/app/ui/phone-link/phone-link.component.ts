import { Component, computed, inject, input } from '@angular/core';
import { ICON_PHONE } from '@app/core/app-icons';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { IconComponent } from '@app/ui/icon/icon.component';
import { showInMask } from '@app/ui/text-field/mask';

/** Calls a facility. */
@Component({
  selector: 'app-phone-link',
  imports: [IconComponent],
  template: `
    <a [href]="'tel:' + number()" (click)="call($event)">
      <app-icon [src]="icon" />{{ shown() }}
    </a>
  `,
  styles: `
    a {
      display: inline-flex;
      gap: var(--app-space-2);
      align-items: center;
      min-height: var(--app-touch);
      border: 1px solid var(--app-line);
      border-radius: 99px;
      padding: 0 var(--app-space-4);
      font-size: min(1em, 5.5vw);
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
      text-decoration: none;
    }

    app-icon {
      width: 1.125em;
      height: 1.125em;
    }
  `,
})
export class PhoneLinkComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly platform = inject(PlatformInfo);

  readonly number = input.required<string>();

  protected readonly icon = ICON_PHONE;
  protected readonly shown = computed(() => showInMask(this.number(), '(000) 000-0000'));

  /** Android dials at once: there a question comes first. */
  protected call(tap: Event): void {
    if (!this.platform.isAndroid) return;
    tap.preventDefault();
    void this.feedback.askToCall(this.number());
  }
}
