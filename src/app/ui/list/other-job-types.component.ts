import { Component, computed, inject, input, output } from '@angular/core';
import { JobType } from '@app/core/options';
import { SessionStore } from '@app/core/session/session-store';
import { IconComponent } from '../icon/icon.component';
import { otherJobTypes, type OtherTypesPresent } from './other-job-types';

/** The lower edge of a card: the other types of jobs at its facility, each a button. */
@Component({
  selector: 'app-other-job-types',
  imports: [IconComponent],
  template: `
    @if (types().length > 0) {
      <p>Other types of jobs at this facility</p>
      <div class="types">
        @for (type of types(); track type.jobType) {
          <button type="button" (click)="choose.emit(type.jobType)">
            <app-icon [src]="type.icon" />{{ type.label }}
          </button>
        }
      </div>
    }
  `,
  styleUrl: './other-job-types.component.scss',
})
export class OtherJobTypesComponent {
  readonly record = input.required<OtherTypesPresent>();
  readonly choose = output<JobType>();

  private readonly session = inject(SessionStore);
  protected readonly types = computed(() =>
    otherJobTypes(this.record()).filter(
      ({ jobType }) => jobType !== JobType.PerDiem || this.session.isPRNEnabled(),
    ),
  );
}
