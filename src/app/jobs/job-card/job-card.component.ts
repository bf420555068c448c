/*
 * Turns one job record and the variant of its card into the texts, flags and picture address to be
 * displayed. Nearly all of it is computed from the two inputs `job` and `variant`, with the
 * wording left to plain functions that know nothing of signals. A value is worked out again when
 * an input it read gets a new value, so a changed job has to come in as a new record: changing the
 * old one in place refreshes nothing.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { DashboardApi } from '@app/core/api/dashboard-api';
import { ICON_SHARE_SOCIAL_BLUE, ICON_UPLOAD_BLUE } from '@app/core/app-icons';
import { OverlayService } from '@app/core/overlay.service';
import { PlatformInfo } from '@app/core/platform-info';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { CardTap } from '../card-tap';
import { type JobCardVariant, payLines, payTitle } from '../job-pay-lines';
import type { JobRecord } from '../job-record';
import type { ClientImageSettings } from '../job-replies';
import { OtherJobTypesComponent } from '../other-job-types/other-job-types.component';
import {
  distanceText,
  hoursLines,
  openingsText,
  placeLine,
  setBonusesListString,
  shiftColour,
  shiftLabel,
  startLine,
  titleLine,
} from './job-card-texts';

/** One job in a list: who offers it, what it is and pays, where and when. */
@Component({
  selector: 'app-job-card',
  imports: [IconComponent, NgTemplateOutlet, OtherJobTypesComponent],
  templateUrl: './job-card.component.html',
  styleUrl: '../card.scss',
})
export class JobCardComponent {
  private readonly dashboard = inject(DashboardApi);
  private readonly overlays = inject(OverlayService);
  private readonly platform = inject(PlatformInfo);

  readonly job = input.required<JobRecord>();
  /**
   * Distance, bonuses, the applied mark and the picture appear only under "search", which holds
   * when a list names no variant.
   */
  readonly variant = input<JobCardVariant>('search');
  /** Whether lists show pictures of facilities, as the counts of a search say. */
  readonly images = input<Partial<ClientImageSettings>>({});
  readonly tapped = output<CardTap>();

  protected readonly staffedBy = 'Once submitted, the employer will contact you directly.';
  protected readonly shareIcon = this.platform.isIos ? ICON_UPLOAD_BLUE : ICON_SHARE_SOCIAL_BLUE;
  /** A list that loads again tries the picture again. */
  protected readonly pictureFailed = linkedSignal({ source: this.job, computation: () => false });

  protected readonly place = computed(() => placeLine(this.job()));
  /**
   * A missing half takes its bar with it: without a specialty the profession stands alone.
   */
  protected readonly role = computed(() =>
    [this.job().profession, this.job().specialty].filter(Boolean).join(' | '),
  );
  protected readonly hours = computed(() => hoursLines(this.job(), this.variant()));
  protected readonly title = computed(() => titleLine(this.job(), this.variant()));
  protected readonly payTitle = computed(() => payTitle(this.job()));
  protected readonly pay = computed(() => payLines(this.job(), this.variant()));
  protected readonly distance = computed(() => distanceText(this.job(), this.variant()));
  protected readonly openings = computed(() => openingsText(this.job(), this.variant()));
  protected readonly shift = computed(() => shiftLabel(this.job()));
  /**
   * Works on the label, not on the record: where `shiftLabel` gives undefined, the colour is an
   * empty string.
   */
  protected readonly shiftClass = computed(() => shiftColour(this.shift()));
  /**
   * The clock is no signal, so the date is taken anew only when the job or the variant changes.
   */
  protected readonly start = computed(() => startLine(this.job(), this.variant(), new Date()));
  /**
   * `setBonusesListString` looks only at the job, so the variant has to be checked here.
   */
  protected readonly bonuses = computed(() =>
    this.variant() === 'search' ? setBonusesListString(this.job()) : '',
  );
  protected readonly isFeatured = computed(
    () => this.variant() === 'featured' || !!this.job().featured,
  );
  /**
   * A featured card doesn't show the mark, even if its job has the flag.
   */
  protected readonly isAutoOffer = computed(
    () => this.variant() !== 'featured' && !!this.job().autoOffer,
  );

  protected readonly isApplied = computed(
    () => this.variant() === 'search' && !!this.job().applied,
  );

  protected readonly picture = computed(() => {
    const { clientId, hasClientImage } = this.job();
    const { displayClientImage, hasDefaultImage } = this.images();
    // Either picture will do, the facility's own or the default. Only a literal true counts, so
    // settings that haven't come yet (an empty object) add nothing.
    const exists = [hasDefaultImage, hasClientImage].includes(true);
    if (this.variant() !== 'search' || !displayClientImage || !clientId || !exists)
      return undefined;
    // A failed picture stays away until `job` receives another record, which sets `pictureFailed`
    // back to false.
    return this.pictureFailed() ? undefined : this.dashboard.getClientImgUrl(clientId);
  });

  protected explain(event: Event, message: string): void {
    void this.overlays.showInfoPopover(event, message);
  }
}
