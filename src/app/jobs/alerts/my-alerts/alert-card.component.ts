import { Component, computed, inject, input, output } from '@angular/core';
import { SessionStore } from '@app/core/session/session-store';
import type { JobAlertPreference } from '@app/search/job-alert-records';
import type { AlertFrequencyOption } from '@app/search/job-filters';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { factsOf } from './alert-facts';

/** One job alert: what it looks for, whether it tells, and the way to its matches. */
@Component({
  selector: 'app-alert-card',
  imports: [CustomButtonsComponent, IonToggle],
  templateUrl: './alert-card.component.html',
  styleUrl: './alert-card.component.scss',
  host: { class: 'app-card', role: 'group', '[attr.aria-label]': 'alert().alertName' },
})
export class AlertCardComponent {
  private readonly session = inject(SessionStore);

  readonly alert = input.required<JobAlertPreference>();
  readonly frequencies = input<readonly AlertFrequencyOption[]>();
  readonly isSwitching = input(false);
  readonly turned = output<boolean>();
  readonly matchesWanted = output();
  readonly editWanted = output();
  readonly removeWanted = output();

  /** An agency may have given up per-diem work. */
  protected readonly hasMatches = computed(
    () => !this.alert().prnPreference || this.session.isPRNEnabled(),
  );
  protected readonly facts = computed(() => factsOf(this.alert(), this.frequencies()));
}
