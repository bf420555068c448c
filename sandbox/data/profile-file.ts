/*
 * Holds sample profiles at three stages, empty, half done and complete, together with the
 * questionnaire that the disclaimer answers belong to. The profiles are made by functions, so each
 * call returns a new object with dates counted from today, while the questionnaire is one shared
 * constant. Answers and questions are linked only by their numbers, so a change to the questions
 * has to be carried over to the sample answers.
 */
import type {
  EducationRecord,
  EmploymentHistoryRecord,
} from '../../src/app/profile/resume-builder/resume-records.ts';
import type {
  AgencyDisclaimer,
  AoeRecord,
  DisclaimerAnswers,
} from '../../src/app/profile/signing/complete-and-sign-records.ts';
import { day } from './dates.ts';
import { employments, schools } from './resume.ts';

/** What a candidate has entered and signed in the profile. */
export interface ProfileFile {
  /**
   * The array can be changed in place, unlike `documents`, which is typed as read-only and has to
   * be replaced as a whole.
   */
  education: EducationRecord[];
  employments: EmploymentHistoryRecord[];
  /**
   * Absent until the application is signed, as in the empty and the half profile.
   */
  application?: AoeRecord;
  /**
   * Absent in the empty profile. The id and the modified date are added here to the answers
   * themselves.
   */
  disclaimer?: DisclaimerAnswers & { readonly id: number; readonly modifiedDate: string };
  /** Documents for the signature service, by their signature ids. */
  readonly documents: readonly {
    /**
     * The samples join a document name and a number, as in "handbook-1001", so the same handbook
     * has another id in another profile.
     */
    readonly id: string;
    readonly label: string;
    readonly sent: string;
  }[];
  /** The agency knows that everything is there. */
  completionTold: boolean;
}

/**
 * A function rather than a constant, so that every profile gets arrays of its own and an entry
 * added to one does not show up in another. halfProfile starts from it and overrides only what is
 * already there.
 */
export const emptyProfile = (): ProfileFile => ({
  education: [],
  employments: [],
  documents: [],
  completionTold: false,
});

/**
 * The answers are numbered by position: "NO", "YES", "YES" become questions 1, 2 and 3. The full
 * profile passes a fourth for question 4, which is asked for Texas; the half profile has no entry
 * for it. Only the third gets a reason, matching question 3, whose `reasonFor` is "BOTH". The
 * entries 21 to 24 answer the additional questions: 21 holds the text of an option, not its id,
 * and 24 keeps its states in `multipleAnswers` with a null answer. agencyCandidateDisclaimerId has
 * to equal the id of the disclaimer below, 7.
 */
const disclaimerAnswers = (signature: string, ...answers: ('YES' | 'NO')[]) => ({
  id: 61,
  modifiedDate: `${day(-30)}T15:40:00Z`,
  agencyCandidateDisclaimerId: 7,
  signature,
  answerDate: day(-30),
  answers: [
    ...answers.map((answer, index) => ({
      questionId: index + 1,
      answer,
      reason: index === 2 ? 'Two years of night shifts on a surgical floor.' : null,
    })),
    { questionId: 21, answer: 'Carrowmede website', multipleAnswers: [] },
    { questionId: 22, answer: 6, multipleAnswers: [] },
    { questionId: 23, answer: 'English and Spanish', multipleAnswers: [] },
    { questionId: 24, answer: null, multipleAnswers: ['TX', 'OK'] },
  ],
  travelers: [] as const,
});

/** Everything entered, everything signed. */
export const fullProfile = (): ProfileFile => ({
  education: schools(),
  employments: employments(),
  application: {
    aoeid: 51,
    disclaimerText: true,
    completionDate: day(-30),
    candidateInitial: 'MT',
    candidateFullName: 'Maya Torres',
    lastModifiedZonedDate: `${day(-30)}T15:32:00Z`,
  },
  disclaimer: disclaimerAnswers('Maya Torres', 'NO', 'YES', 'YES', 'NO'),
  documents: [
    { id: 'handbook-1001', label: 'Employee Handbook', sent: day(-30) },
    { id: 'tax-1001', label: 'Tax Form W-4', sent: day(-30) },
  ],
  completionTold: true,
});

/** Half way: neither a resume nor a signature under the application, and a document waits. */
export const halfProfile = (): ProfileFile => ({
  ...emptyProfile(),
  disclaimer: disclaimerAnswers('Jonah Ellis', 'NO', 'YES', 'YES'),
  documents: [{ id: 'handbook-1002', label: 'Employee Handbook', sent: day(-2) }],
});

/** The agency's questions: some only of those who live in certain states. */
export const disclaimer: AgencyDisclaimer & { readonly id: number } = {
  id: 7,
  headerLogo: '<img src="/assets/logo-sm-dark.svg" alt="Carrowmede Healthcare" width="180">',
  header:
    '<p><b>Please answer truthfully.</b> A “yes” does not rule you out: we look at every answer together with you.</p>',
  footer:
    '<p>By signing I confirm that my answers are true and complete, and that I will tell Carrowmede Healthcare when one of them changes.</p>',
  questions: [
    {
      questionId: 1,
      question: 'Has any of your professional licenses ever been suspended, revoked or restricted?',
      reasonFor: 'YES',
      allState: true,
    },
    {
      questionId: 2,
      question: 'Can you perform the essential duties of your profession, with or without help?',
      reasonFor: 'NO',
      allState: true,
    },
    {
      questionId: 3,
      question: 'Have you worked night shifts before? Please tell us where.',
      reasonFor: 'BOTH',
      allState: true,
    },
    {
      questionId: 4,
      question: 'Are you listed in the Texas Employee Misconduct Registry?',
      reasonFor: 'YES',
      stateCodes: ['TX'],
    },
    {
      questionId: 5,
      question: 'Do you hold a current California fire safety card?',
      stateCodes: ['CA'],
    },
    {
      questionId: 6,
      question: 'Have you completed the infection control training of New York State?',
      reasonFor: 'NO',
      stateCodes: ['NY'],
    },
  ],
  additionalQuestions: [
    {
      questionId: 21,
      question: 'How did you hear about us?',
      type: 'SINGLESELECT',
      mandatory: true,
      options: [
        { optionId: 1, optionText: 'A friend or colleague' },
        { optionId: 2, optionText: 'Carrowmede website' },
        { optionId: 3, optionText: 'A job board' },
      ],
    },
    {
      questionId: 22,
      question: 'How many years have you worked at the bedside?',
      type: 'NUMBER',
      mandatory: true,
    },
    { questionId: 23, question: 'Which languages do you speak?', type: 'TEXT', mandatory: false },
    {
      questionId: 24,
      question: 'In which states have you worked?',
      type: 'MULTISELECTSTATE',
      mandatory: true,
    },
  ],
};
