import { inject, Service } from '@angular/core';
import type { SigningOptions } from '@app/core/documents/signature.service';
import type { Observable } from 'rxjs';
import { ComplianceActions, isOfAssignment } from '../compliance-actions';
import { prnComplianceDocRef } from '../compliance-doc-ref';
import type { ComplianceItem, ComplianceList } from '../compliance-list';
import { ComplianceLandingState } from './compliance-landing.state';

/** What a candidate does about documents in general, and about what expires in any file. */
@Service({ autoProvided: false })
export class LandingActions extends ComplianceActions {
  private readonly state = inject(ComplianceLandingState);

  /** Documents in general are taken in any case. */
  override canUpload(item: ComplianceItem): boolean {
    return super.canUpload(this.state.isGeneral() ? { ...item, disableMobileUpload: false } : item);
  }

  protected reader() {
    return async (): Promise<ComplianceList | undefined> => {
      const { general, files } = await this.state.fetch();
      return general ?? files?.expired;
    };
  }

  protected load(): Promise<void> {
    return this.state.getComplianceData();
  }

  protected showCommittedDate(item: ComplianceItem, date: string): void {
    this.state.showCommittedDate(item, date);
  }

  protected isPerDiem(item: ComplianceItem): boolean {
    return prnComplianceDocRef(item) !== undefined;
  }

  protected override signingOptions(): SigningOptions {
    return {};
  }

  protected override upload(form: FormData, item: ComplianceItem) {
    return isOfAssignment(item)
      ? this.assignments.uploadComplianceDoc(form, item, 3)
      : super.upload(form, item);
  }

  protected override saveCommittedDate(item: ComplianceItem): Observable<unknown> {
    const expires = Boolean(item.expired) || Boolean(item.expiring);
    return isOfAssignment(item) || this.state.isGeneral()
      ? super.saveCommittedDate(item)
      : this.perDiem.saveCommittedDatePrn(item, expires);
  }
}
