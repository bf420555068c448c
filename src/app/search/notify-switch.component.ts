import { Component, inject, input, model, signal } from '@angular/core';
import { NotificationApi } from '@app/core/api/notification-api';
import type { NotifyMessages } from '@app/core/api/notification-records';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { IonToggle } from '@ionic/angular/ion-toggle';

/** The agency has a word on the switch being turned on, or off. */
const { DISPLAY_MESSAGE_NOTIFY_ME_ON: ON, DISPLAY_MESSAGE_NOTIFY_ME_OFF: OFF } = MobilePermission;

/** Lets a visitor hear of new matches; the agency may have something to say to that. */
@Component({
  selector: 'app-notify-switch',
  imports: [IonToggle],
  template: `
    <ion-toggle
      class="app-card"
      justify="space-between"
      [checked]="isOn()"
      [disabled]="isAsking()"
      (ionChange)="turn($event.detail.checked)"
    >
      {{ label() }}
    </ion-toggle>
  `,
  styles: `
    ion-toggle {
      display: block;
    }
  `,
})
export class NotifySwitchComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);

  readonly label = input.required<string>();
  readonly isOn = model.required<boolean>();

  protected readonly isAsking = signal(false);
  private readonly messages = signal<Partial<NotifyMessages>>({});

  constructor() {
    if (![ON, OFF].some((each) => this.permissions.hasPermission(each))) return;
    inject(NotificationApi)
      .getNotifyOnOffMessage()
      .subscribe({ next: (messages) => this.messages.set(messages), error: () => undefined });
  }

  protected async turn(isOn: boolean): Promise<void> {
    if (isOn === this.isOn()) return;
    this.isOn.set(isOn);
    const message = this.messageFor(isOn);
    if (!message) return;
    if (isOn) {
      await this.feedback.presentToast(message, { duration: 2000, color: 'success' });
      return;
    }
    this.isAsking.set(true);
    const isSure = await this.feedback.ask({ message, no: 'Cancel', yes: 'Proceed' });
    this.isAsking.set(false);
    if (!isSure) this.isOn.set(true);
  }

  private messageFor(isOn: boolean): string | null | undefined {
    const { notifyMeOnMessage, notifyMeOffMessage } = this.messages();
    if (!this.permissions.hasPermission(isOn ? ON : OFF)) return undefined;
    return isOn ? notifyMeOnMessage : notifyMeOffMessage;
  }
}
