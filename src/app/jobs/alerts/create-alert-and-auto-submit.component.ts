import { Component, computed, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { ICON_BELL, ICON_THUNDER } from '@app/core/app-icons';
import { WaitService } from '@app/core/feedback/wait.service';
import { SessionStore } from '@app/core/session/session-store';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { ResumeFile } from '@app/profile/resume-file';
import { defer } from 'rxjs';

/** The host opens its own way to create an alert. */
export interface CreateAlertClick {
  readonly event: 'createAlert';
  /** What the list shows, in the plural: "jobs" or "shifts". */
  readonly data: string;
}

/** Two tiles under a list: hear of new matches, or let the agency apply by itself. */
@Component({
  selector: 'app-create-alert-and-auto-submit',
  templateUrl: './create-alert-and-auto-submit.component.html',
  styleUrl: './create-alert-and-auto-submit.component.scss',
})
export class CreateAlertAndAutoSubmitComponent {
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);

  /** The alert whose matches the list shows. */
  readonly preferenceId = input<number | string | null>();
  /** The criteria are not enough for an alert. */
  readonly isDisabled = input(false);
  readonly jobType = input('jobs');
  // eslint-disable-next-line @angular-eslint/no-output-on-prefix -- the name that all hosts listen to
  readonly onCreateAlertClick = output<CreateAlertClick>();

  protected readonly bellIcon = ICON_BELL;
  protected readonly thunderIcon = ICON_THUNDER;
  private readonly mayAutoSubmit = inject(PermissionsService).hasAutoSubmit();
  private readonly profile = inject(ResumeFile);
  protected readonly offersAlert = computed(() => this.session.hasMyAlertPermission());
  protected readonly offersAutoSubmit = computed(() => {
    const profile = this.profile.summary();
    return this.mayAutoSubmit && profile !== undefined && profile.autoSubmit !== true;
  });
  /** Not every agency has alerts, and auto submit may be on already. */
  readonly offersAnything = computed(() => this.offersAlert() || this.offersAutoSubmit());

  constructor() {
    inject(WaitService)
      .wrap(defer(() => this.profile.load()))
      .subscribe();
  }

  protected createAlert(): void {
    if (this.preferenceId() || this.router.url.includes('user/job/suggestion')) {
      void this.router.navigateByUrl('/user/my-alerts');
    } else {
      this.onCreateAlertClick.emit({ event: 'createAlert', data: this.jobType() });
    }
  }

  protected turnOnAutoSubmit(): void {
    void this.router.navigateByUrl('/user/profile');
  }
}
