import type { CandidateJobPreferenceDTO, SortingDto } from '../core/preference/job-preference.ts';
import type { SelectOption } from '../core/select-option.ts';

/** A search that the candidate has saved, to hear of new matches. */
export interface JobAlertRequest {
  readonly alertName: string;
  /** New matches are announced. */
  readonly active: boolean;
  /** How often; the `value` of a frequency option. */
  readonly frequencyId: SelectOption['value'];
  /** For per-diem work. */
  readonly prnPreference: boolean;
  readonly candidateJobPreferenceDTO: Partial<CandidateJobPreferenceDTO>;
  /** JSON text of the `JobPreferenceRecord` that the alert was made from. */
  readonly searchRequest: string;
}

export interface JobAlertSaveReply {
  readonly id: number | string;
  /** The candidate has become a per-diem candidate: menus are to be built again. */
  readonly prnAssociated?: boolean;
}

/** An alert as the platform returns it. */
export interface JobAlertPreference {
  readonly preferenceId: number | string;
  readonly alertName: string;
  readonly active: boolean;
  readonly frequencyId: SelectOption['value'];
  readonly frequencyCode: string;
  readonly prnPreference: boolean;
  /** May be missing or the text "null": no criteria. */
  readonly searchRequest?: string | null;
  /** There are matches that the candidate hasn't seen. */
  readonly matching?: boolean;
  readonly candidateJobPreferenceDTO?: Partial<CandidateJobPreferenceDTO> & {
    /** Names of the job types. */
    readonly jobTypes?: readonly string[] | null;
    /** Codes of the states. */
    readonly orgStateCode?: readonly string[] | null;
  };
}

export interface JobAlertListRequest {
  readonly candidateJobPreferenceDTO: { readonly jobTypeIds: readonly string[] };
  readonly pagingSortingDetails: SortingDto;
}

export interface AvailabilityDate {
  /** "YYYY-MM-DD" */
  readonly availableFrom: string | null;
}
