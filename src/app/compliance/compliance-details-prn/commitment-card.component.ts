import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { ICON_PER_DIEM_HELP_CALENDAR } from '@app/core/app-icons';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import type { ComplianceItem } from '../compliance-list';
import {
  asksForDay,
  checkDateIsPast,
  CHOOSE_EXPIRY,
  ComplianceSection,
  shownDay,
  titleOf,
} from '../compliance-rules';
import { FacilityFileActions } from './facility-file-actions';

const { Task, Upload, Signature } = ComplianceSection;

const commitments: Readonly<Record<number, string>> = {
  [Task]: 'I commit to complete by',
  [Upload]: 'I commit to upload by',
  [Signature]: 'I commit to sign',
};

/** One thing that a facility asks for, with the candidate's word until when it will be there. */
@Component({
  selector: 'app-commitment-card',
  imports: [CustomButtonsComponent, CustomCheckboxComponent],
  templateUrl: './commitment-card.component.html',
  styleUrl: './commitment-card.component.scss',
  host: { class: 'app-card' },
})
export class CommitmentCardComponent {
  protected readonly actions = inject(FacilityFileActions);

  readonly item = input.required<ComplianceItem>();
  /** It has expired or soon will: such a card is always open. */
  readonly expires = input(false);
  readonly isOpen = input(false);
  readonly toggled = output();

  protected readonly title = computed(() => titleOf(this.item()));
  protected readonly chooseFirst = CHOOSE_EXPIRY;
  protected readonly sections = ComplianceSection;
  protected readonly calendarIcon = ICON_PER_DIEM_HELP_CALENDAR;
  protected readonly commitment = computed(() => commitments[this.item().section ?? 0] ?? '');
  protected readonly isCommitted = linkedSignal<boolean | null | undefined>(() =>
    Boolean(this.item().committedDate),
  );
  protected readonly committed = computed(() => shownDay(this.item().committedDate));
  protected readonly expiry = computed(() => {
    const { expiryDate } = this.item();
    const label = checkDateIsPast(expiryDate, 'after', this.actions.today.date())
      ? 'Expired On'
      : 'Expiring On';
    return expiryDate ? `${label}: ${shownDay(expiryDate)}` : undefined;
  });
  protected readonly asksForExpiry = computed(
    () => this.item().section === Upload && asksForDay(this.item()),
  );
  protected readonly nextExpiry = computed(() => shownDay(this.actions.nextExpiry(this.item())));
  protected readonly isDeclined = computed(
    () => !this.expires() && this.item().mobileStatus === 'DECLINED',
  );

  /** The word is given with a day, and taken back without one. */
  protected async onCheckboxChangePRN(isCommitted: boolean | null | undefined): Promise<void> {
    if (isCommitted || (await this.actions.removeCommittedDate(this.item()))) return;
    this.isCommitted.set(Boolean(this.item().committedDate));
  }
}
