import { Component, computed, inject, input, output } from '@angular/core';
import { ICON_SHARE_SOCIAL_BLUE, ICON_UPLOAD_BLUE } from '@app/core/app-icons';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { JobCardVariant } from '@app/core/jobs/job-pay-lines';
import type { JobRecord } from '@app/core/jobs/job-record';
import { environment } from '@app/core/settings/environment';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { CardTap } from '@app/ui/list/card-tap';
import { FacilityPictureComponent } from '@app/ui/list/facility-picture.component';
import { OtherJobTypesComponent } from '@app/ui/list/other-job-types.component';
import { RoleLineComponent } from '@app/ui/list/role-line.component';
import type { ClientImageSettings } from '../../job-replies';
import { jobCardTexts } from './job-card-texts';

/**
 * One job in a list: who offers it, what it is and pays, where and when. Saved jobs have what their page puts
 * inside in the place of the share button.
 */
@Component({
  selector: 'app-job-card',
  imports: [FacilityPictureComponent, IconComponent, OtherJobTypesComponent, RoleLineComponent],
  templateUrl: './job-card.component.html',
  styleUrl: '../../../ui/list/card.scss',
  styles: `
    /* Beside a higher card only its last line moves down. */
    :host {
      display: flex;
      flex-direction: column;
    }

    .foot {
      margin-top: auto;
    }
  `,
})
export class JobCardComponent {
  private readonly overlays = inject(OverlayService);

  readonly job = input.required<JobRecord>();
  readonly variant = input<JobCardVariant>('search');
  /** Whether lists show pictures of facilities, as the counts of a search say. */
  readonly images = input<Partial<ClientImageSettings>>({});
  /** In a list of all types of jobs: it says which it is, and doesn't offer the facility's others. */
  readonly isMixed = input(false);
  readonly tapped = output<CardTap>();

  /** The agency has a page that opens the job. */
  protected readonly canShare = Boolean(environment.agencyConfig.webUrl);
  protected readonly shareIcon = inject(PlatformInfo).isIos
    ? ICON_UPLOAD_BLUE
    : ICON_SHARE_SOCIAL_BLUE;
  protected readonly texts = computed(() =>
    jobCardTexts(this.job(), this.variant(), new Date(), { isMixed: this.isMixed() }),
  );

  protected readonly hasPicture = computed(() => {
    const { displayClientImage, hasDefaultImage } = this.images();
    return (
      displayClientImage === true && [hasDefaultImage, this.job().hasClientImage].includes(true)
    );
  });

  protected explain(event: Event, message: string): void {
    void this.overlays.showInfoPopover(event, message);
  }

  protected explainStaffing(event: Event): void {
    this.explain(event, 'Once submitted, the employer will contact you directly.');
  }
}
