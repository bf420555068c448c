import { Component, computed, inject, input, output } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { backCloses } from '@app/core/navigation/ways-back';
import type { UserInfo } from '@app/core/session/session-records';
import { PerDiemService } from '@app/perdiem/per-diem.service';
import { ShiftService } from '@app/perdiem/shift.service';
import { IconComponent } from '@app/ui/icon/icon.component';

/** On the per-diem schedule: tells when a nurse or allied candidate can work, and when not. */
@Component({
  selector: 'app-fab-button',
  imports: [IconComponent],
  templateUrl: './fab-button.component.html',
  styleUrl: './fab-button.component.scss',
  host: { '(document:keydown.escape)': 'global.isBackdrop = false' },
})
export class FabButtonComponent {
  private readonly perDiem = inject(PerDiemService);
  private readonly shifts = inject(ShiftService);
  protected readonly global = inject(GlobalService);

  readonly userInfo = input<Partial<UserInfo>>({});
  /** The current address. */
  readonly address = input('');
  readonly enabledPRNFn = output();
  readonly openAvailabilityShiftFn = output<Event>();
  readonly openUnavailabilityShiftFn = output();

  /** The schedule closes the list by ending the dimming, once a choice is made. */
  protected readonly isOpen = computed(
    () => this.global.isBackdrop || this.global.isActiveAvailableButton,
  );
  protected readonly exists = computed(
    () =>
      /^\/user\/per-diem(\?|$)/.test(this.address()) &&
      ['NURSING', 'ALLIED'].includes(this.userInfo().offeringId ?? '') &&
      !this.perDiem.openWeekView,
  );

  constructor() {
    backCloses(
      () => (this.global.isBackdrop = false),
      () => this.exists() && this.global.isBackdrop,
    );
  }

  protected async toggle(): Promise<void> {
    this.global.isBackdrop = !this.global.isBackdrop;
    const isCandidate = await this.shifts.isCandidatePRN().catch(() => true);
    if (!isCandidate) this.enabledPRNFn.emit();
  }
}
