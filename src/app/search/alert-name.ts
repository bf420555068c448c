import { inject, signal } from '@angular/core';
import { isAnswer } from '@app/core/requests/failures';
import type { JobAlertPreference } from './job-alert-records';
import { MyAlertService } from './my-alert.service';

/** Finds out whether the name of an alert is free, while the person goes on. */
export class AlertName {
  private readonly alerts = inject(MyAlertService);

  private readonly taken = signal<string | undefined>(undefined);
  private readonly sent = signal<string | undefined>(undefined);

  isTaken(name: string): boolean {
    return name.trim() === this.taken();
  }

  /** `ownId` is that of the alert which may keep its name. */
  check(name: string, ownId?: JobAlertPreference['preferenceId']): void {
    const wanted = name.trim();
    if (!wanted || wanted === this.sent()) return;
    this.alerts.alertNameValidations(wanted, ownId).subscribe({
      next: (isTaken) => {
        if (isTaken) this.taken.set(wanted);
        else if (this.isTaken(wanted)) this.taken.set(undefined);
      },
      // Saving finds out.
      error: () => undefined,
    });
  }

  /** When the answer to a save was lost, the alert with this name may be the very one that was sent. */
  saveFailed(name: string, error: unknown): void {
    if (!isAnswer(error)) this.sent.set(name.trim());
  }
}
