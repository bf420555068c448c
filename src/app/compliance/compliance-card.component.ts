import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import {
  ICON_COMPLIANCE_CALENDAR,
  ICON_COMPLIANCE_COMPLETED,
  ICON_COMPLIANCE_DECLINED,
  ICON_COMPLIANCE_MARK_DONE,
  ICON_COMPLIANCE_MISSING,
  ICON_COMPLIANCE_PENDING,
  ICON_COMPLIANCE_SIGNATURE,
  ICON_COMPLIANCE_SIGNATURE_GREY,
  ICON_COMPLIANCE_UPLOAD_ACTIVE,
  ICON_COMPLIANCE_UPLOAD_EXPIRED,
} from '@app/core/app-icons';
import { ComplianceActions } from './compliance-actions';
import {
  CHOOSE_EXPIRY,
  type ComplianceCard,
  expiryLabel,
  shownDay,
  titleOf,
} from './compliance-rules';

interface Control {
  readonly text: string;
  readonly icon: string;
  readonly run: () => unknown;
  /** It can't be used now. */
  readonly isOff?: boolean;
}

/** One thing that a compliance file asks for: how it stands, its dates and notes, and what can be done. */
@Component({
  selector: 'app-compliance-card',
  templateUrl: './compliance-card.component.html',
  styleUrl: './compliance-card.component.scss',
  host: {
    class: 'app-card',
    role: 'group',
    '[attr.aria-label]': 'title()',
    '[class.expired]': "card().kind === 'expired'",
  },
})
export class ComplianceCardComponent {
  private readonly actions = inject(ComplianceActions);

  readonly card = input.required<ComplianceCard>();

  protected readonly chooseFirst = CHOOSE_EXPIRY;
  protected readonly calendarIcon = ICON_COMPLIANCE_CALENDAR;
  protected readonly item = computed(() => this.card().item);
  private readonly kind = computed(() => this.card().kind);
  protected readonly canFold = computed(() => {
    if (this.kind() === 'review') return Boolean(this.item().uploadedDate);
    return this.kind() === 'open';
  });
  private readonly isUnfolded = linkedSignal({ source: this.kind, computation: () => false });
  protected readonly isOpen = computed(
    () => this.kind() === 'expired' || (this.canFold() && this.isUnfolded()),
  );
  /** Folded until there is another one to read. */
  protected readonly areNotesOpen = linkedSignal<string, boolean>({
    source: () => [this.item().clientNote, this.item().mobileNotes].join('|'),
    computation: (notes, before) =>
      before !== undefined && (before.value || before.source !== notes),
  });
  protected readonly title = computed(() => titleOf(this.item()));
  /** A task that has not been done yet can't have been declined; one that has expired can. */
  protected readonly declinedReason = computed(() => {
    const canBe = this.kind() === 'expired' || this.card().action !== 'complete';
    return canBe ? this.item().declinedReason : undefined;
  });

  protected readonly status = computed(() => {
    if (this.kind() === 'completed') return { text: 'Completed', icon: ICON_COMPLIANCE_COMPLETED };
    if (this.kind() === 'review') return { text: 'In Review', icon: ICON_COMPLIANCE_PENDING };
    return this.declinedReason()
      ? { text: 'Declined', icon: ICON_COMPLIANCE_DECLINED }
      : { text: 'Missing', icon: ICON_COMPLIANCE_MISSING };
  });
  protected readonly control = computed((): Control | undefined => {
    const { item } = this.card();
    if (!this.isOpen() || this.kind() === 'review') return undefined;
    switch (this.card().action) {
      case 'complete':
        return {
          text: 'Mark Done',
          icon: ICON_COMPLIANCE_MARK_DONE,
          run: () => this.actions.markAsComplete(item),
        };
      case 'upload': {
        const isOff = !this.actions.canUpload(item);
        const icon = isOff ? ICON_COMPLIANCE_UPLOAD_EXPIRED : ICON_COMPLIANCE_UPLOAD_ACTIVE;
        return { text: 'Upload', icon, isOff, run: () => this.actions.presentActionSheet(item) };
      }
      case 'sign':
        return this.kind() === 'expired' && item.sertifiSigned
          ? { text: 'Signed', icon: ICON_COMPLIANCE_SIGNATURE_GREY, isOff: true, run: () => null }
          : {
              text: 'Sign',
              icon: ICON_COMPLIANCE_SIGNATURE,
              run: () => this.actions.signDocument(item),
            };
      default:
        return undefined;
    }
  });
  /** The card says then what it waits for. */
  protected readonly isUploadOff = computed(
    () => this.card().action === 'upload' && this.control()?.isOff === true,
  );
  protected readonly expiry = computed(() => {
    const next = this.actions.nextExpiry(this.item());
    if (next) return { label: 'Expiration', day: shownDay(next), isAlert: false };
    const { expired, expiring, expiryDate } = this.item();
    return {
      label: expiryLabel(this.item(), this.kind(), this.actions.today.date()),
      day: shownDay(expiryDate),
      isAlert: Boolean(expired) || Boolean(expiring),
    };
  });
  protected readonly committed = computed(() => shownDay(this.item().committedDate));
  protected readonly uploaded = computed(() =>
    shownDay(this.item().uploadedDate || this.item().mobileStatusDate),
  );

  protected toggle(): void {
    this.isUnfolded.update((isOpen) => !isOpen);
  }

  protected async chooseExpiry(): Promise<void> {
    await this.actions.openCalanderExpDatePicker(this.card().item);
  }

  protected async chooseCommitted(): Promise<void> {
    await this.actions.openCalanderDatePicker(this.card().item);
  }
}
