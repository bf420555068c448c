import { disabled, hidden, readonly, type SchemaPathTree } from '@angular/forms/signals';
import { requireAnswer } from '@app/core/forms/form-rules';
import { setProfileFormPermissions } from '@app/core/profile/profile-form-permissions';
import { toDay } from '../../typed-values';
import type { LicenseRecord } from '../credential-records';

/** What the form asks. */
interface LicenseAnswers {
  readonly professionId: number | null;
  readonly stateId: number | null;
  readonly licenceCompact: boolean;
  readonly licenseNumber: string | null;
  readonly temporaryLicense: boolean;
  readonly pendingLicense: boolean;
  readonly licenseUnderReviewOrSuspension: boolean;
  readonly notes: string | null;
  readonly expirationDate: string | null;
  readonly document: File | null;
}

/** An answer that the record lacks is "no", as in a new licence. */
export function toAnswers(record?: LicenseRecord): LicenseAnswers {
  return {
    professionId: record?.professionId ?? null,
    stateId: record?.stateId ?? null,
    licenceCompact: record?.licenceCompact ?? false,
    licenseNumber: record?.licenseNumber ?? null,
    temporaryLicense: record?.temporaryLicense ?? false,
    pendingLicense: record?.pendingLicense ?? false,
    licenseUnderReviewOrSuspension: record?.licenseUnderReviewOrSuspension ?? false,
    notes: record?.notes ?? null,
    expirationDate: toDay(record?.expirationDate),
    document: null,
  };
}

export const WRONG_CHARACTER = 'License number field only accepts letters, numbers and - (hyphen)';
export const LICENSE_NUMBER = /^[a-zA-Z0-9- ]+$/;

const section = 'LICENSE';

interface Facts {
  readonly isNew: () => boolean;
  readonly canBeCompact: () => boolean;
}

/** Which fields are shown and needed, and what fits in them. */
export function licenseRules(path: SchemaPathTree<LicenseAnswers>, facts: Facts): void {
  for (const field of [path.professionId, path.stateId]) {
    readonly(field, { when: () => !facts.isNew() });
    requireAnswer(field, { when: () => facts.isNew(), isEssential: true });
  }
  hidden(path.licenceCompact, { when: () => !facts.canBeCompact() });
  setProfileFormPermissions(path.licenseNumber, {
    section,
    viewKey: 'LICENSE_VIEW_LIC_NUM',
    requiredKey: 'LICENSE_REQ_LIC_NUM',
    pattern: LICENSE_NUMBER,
    patternMessage: WRONG_CHARACTER,
  });
  setProfileFormPermissions(path.temporaryLicense, { section, viewKey: 'LICENSE_VIEW_TEMP_LIC' });
  setProfileFormPermissions(path.pendingLicense, { section, viewKey: 'LICENSE_VIEW_PENDING_LIC' });
  setProfileFormPermissions(path.licenseUnderReviewOrSuspension, {
    section,
    viewKey: 'LICENSE_VIEW_REV_SUSPTN',
  });
  setProfileFormPermissions(path.notes, { section, viewKey: 'LICENSE_VIEW_REV_EXPNT' });
  hidden(path.notes, {
    when: ({ stateOf }) => stateOf(path.licenseUnderReviewOrSuspension).hidden(),
  });
  disabled(path.notes, {
    when: ({ valueOf }) =>
      !valueOf(path.licenseUnderReviewOrSuspension) && 'Only after a review or suspension',
  });
  setProfileFormPermissions(path.expirationDate, {
    section,
    viewKey: 'LICENSE_VIEW_EXP_DATE',
    requiredKey: 'LICENSE_REQ_EXP_DATE',
  });
  setProfileFormPermissions(path.document, () => ({
    section,
    viewKey: 'LICENSE_VIEW_UPD_FILE',
    ...(facts.isNew() && { requiredKey: 'LICENSE_REQ_UPD_FILE' as const }),
  }));
}
