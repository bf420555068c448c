import type { SertifiDocument } from '../../core/documents/sertifi-document.ts';

/** The signed application of employment. Days are "YYYY-MM-DD". */
export interface AoeRecord {
  /** None before the first save. */
  readonly aoeid?: number | null;
  /** The candidate agrees to the statement; otherwise the other fields are empty. */
  readonly disclaimerText: boolean;
  readonly completionDate: string | null;
  readonly candidateInitial: string | null;
  readonly candidateFullName: string | null;
  /** Only received. */
  readonly lastModifiedZonedDate?: string | null;
}

/** The agency's questionnaire with the candidate's answers. */
export interface AgencyDisclaimer {
  /** An agency without a disclaimer has none. */
  readonly id?: number | null;
  /** None before the candidate's first answers. */
  readonly candidateDisclaimerAnswersId?: number | null;
  /** HTML, as are the next two. */
  readonly headerLogo?: string | null;
  readonly header?: string | null;
  readonly footer?: string | null;
  readonly signature?: string | null;
  readonly answerDate?: string | null;
  readonly questions?: readonly DisclaimerQuestion[] | null;
  readonly additionalQuestions?: readonly DisclaimerAdditionalQuestion[] | null;
  readonly answers?: readonly DisclaimerAnswer[] | null;
}

/** Answered by yes or no. */
export interface DisclaimerQuestion {
  readonly questionId: number;
  readonly question: string;
  /** The answer that has to be explained. */
  readonly reasonFor?: 'YES' | 'NO' | 'BOTH' | null;
  readonly allState?: boolean;
  readonly stateCodes?: readonly string[] | null;
}

export interface DisclaimerAdditionalQuestion {
  readonly questionId: number;
  readonly question: string;
  readonly type: 'TEXT' | 'NUMBER' | 'MULTISELECTSTATE' | 'SINGLESELECT';
  readonly mandatory?: boolean;
  readonly options?: readonly DisclaimerOption[] | null;
}

interface DisclaimerOption {
  readonly optionId: number;
  readonly optionText: string;
}

interface DisclaimerAnswer {
  readonly questionId: number;
  /** "YES" or "NO", or what an additional question was answered with. */
  readonly answer: string | number | null;
  readonly reason?: string | null;
  /** State codes. */
  readonly multipleAnswers?: readonly string[] | null;
}

export interface DisclaimerAnswers {
  readonly agencyCandidateDisclaimerId: number;
  readonly signature: string;
  readonly answerDate: string;
  readonly answers: readonly DisclaimerAnswer[];
  /** Always empty. */
  readonly travelers: readonly [];
}

/** When the candidate last answered the disclaimer. */
export interface DisclaimerLastUpdated {
  readonly modifiedDate?: string | null;
}

export interface SertifiDocumentList {
  readonly credentialsAndCertificates?: readonly SertifiDocument[] | null;
}
