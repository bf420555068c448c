import { Component, computed, inject, input, model, output } from '@angular/core';
import { isProvider } from '@app/core/calculations';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { isProviderWithStaff } from '@app/core/jobs/job-pay-rules';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { FactListComponent } from '@app/ui/fact-list/fact-list.component';
import { FormattedTextComponent } from '@app/ui/formatted-text/formatted-text.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { JobDetailsRecord } from '../../job-details-record';
import type { JobMatchDetails } from '../../job-replies';
import { compensationFacts, employerBenefits, overviewFacts, requestFacts } from '../job-facts';
import { isCompared } from '../job-summary/job-summary-texts';
import { RequirementListComponent } from '../requirement-list.component';
import { matchingRequirements, missingRequirements, MissingRequirementType } from '../requirements';

/** The part of the profile that holds it, by its code; the charting systems have a field of their own. */
const sections = {
  [MissingRequirementType.SkillChecklist]: 'SKILLS_CHECKLIST',
  [MissingRequirementType.Certifications]: 'CERTIFICATION_CREDENTIAL',
  [MissingRequirementType.License]: 'LICENSE',
} as const;

/** How the candidate fits the job, and the job itself. */
@Component({
  selector: 'app-details-segment',
  imports: [FactListComponent, FormattedTextComponent, IconComponent, RequirementListComponent],
  templateUrl: './details-segment.component.html',
  styleUrl: './segment.scss',
})
export class DetailsSegmentComponent {
  private readonly overlays = inject(OverlayService);
  private readonly permissions = inject(PermissionsService);

  readonly job = input.required<JobDetailsRecord>();
  readonly match = input<JobMatchDetails>();
  readonly isMatchPending = input(false);
  readonly isJobPending = input(false);
  readonly isProfileComplete = input(true);
  /** Shows what the candidate asked for with the application. */
  readonly isAppliedJob = input(false);
  readonly isMatchingOpen = model(false);
  readonly isMissingOpen = model(false);
  readonly mended = output<MissingRequirementType>();

  protected readonly matching = computed(() => matchingRequirements(this.job(), this.match()));
  protected readonly missing = computed(() =>
    missingRequirements(this.job(), this.match(), (place) => this.isInProfile(place)),
  );
  protected readonly isComparing = computed(() => this.isMatchPending() && isCompared(this.job()));
  protected readonly isIncomplete = computed(
    () => !this.isProfileComplete() && !isProvider(this.job().offeringId, this.job().jobTypeId),
  );
  protected readonly request = computed(() =>
    this.isAppliedJob() ? requestFacts(this.job()) : [],
  );
  protected readonly compensation = computed(() => compensationFacts(this.job()));
  protected readonly isProviderStaff = computed(() =>
    isProviderWithStaff(this.job().offeringId, this.job().jobTypeId),
  );
  protected readonly overview = computed(() => overviewFacts(this.job(), new Date()));
  protected readonly benefits = computed(() => employerBenefits(this.job()));

  protected profileCompletingMessage(event: Event): void {
    void this.overlays.showInfoPopover(
      event,
      'Your Profile is incomplete. You may still apply to any position you would like but will need to ' +
        'finish your profile to be eligible for submission.',
    );
  }

  /** The agency may have no such part, or not show it. */
  private isInProfile(place: MissingRequirementType): boolean {
    return place === MissingRequirementType.GeneralInformation
      ? this.permissions.hasOrganizationProfilePermission(
          'PERSONAL_INFORMATION',
          'PERSONAL_INFO_VIEW_COMP_CHARTING',
        )
      : this.permissions.hasOrganizationSectionPermission(sections[place]);
  }
}
