import type { FeedbackQuestion, FeedbackRequest } from '@app/core/api/contact-records';
import type { SelectOption } from '@app/core/select-option';

/** What the feedback is about. An address may name another kind, which only the platform knows. */
interface FeedbackKind {
  readonly title: string;
  readonly message: string;
}

const kinds = new Map<string, FeedbackKind>([
  [
    'APP',
    {
      title: 'App Feedback',
      message: 'We release new features based on feedback. Help us improve our app!',
    },
  ],
  [
    'FACILITY',
    {
      title: 'Facility Feedback',
      message: 'We love providing premier facilities to you. Tell us about your experience.',
    },
  ],
  [
    'AGENCY',
    {
      title: 'Agency Feedback',
      message: 'We would love to hear how we can improve to provide a better experience!',
    },
  ],
]);

export const kindOf = (feedbackType: string): FeedbackKind =>
  kinds.get(feedbackType) ?? { title: 'Got Feedback?', message: 'We’d love to hear your feedback' };

/** The choice that asks for words of one's own. */
export const OTHER = 'Other';

export interface Answers {
  /** Of the facility. */
  readonly clientId: SelectOption['value'] | null;
  readonly rating: number | null;
  /** In the order of choosing. */
  readonly pros: readonly string[];
  readonly prosOther: string;
  readonly cons: readonly string[];
  readonly consOther: string;
  readonly improvement: string;
}

export const NO_ANSWERS: Answers = {
  clientId: null,
  rating: null,
  pros: [],
  prosOther: '',
  cons: [],
  consOther: '',
  improvement: '',
};

export function toRequest(
  { clientId, rating, improvement, ...answers }: Answers,
  of: { readonly feedbackType: string; readonly candidateId: number; readonly label?: string },
): FeedbackRequest {
  const { feedbackType, candidateId, label } = of;
  return {
    feedbackType,
    ...(clientId !== null && { clientId }),
    ...(label && { label }),
    ...(rating !== null && { rating }),
    pros: joined(answers.pros, answers.prosOther),
    cons: joined(answers.cons, answers.consOther),
    improvement: improvement.trim() ? improvement : 'None',
    candidateId,
  };
}

/** Own words come last, whenever they were asked for. */
function joined(chosen: readonly string[], other: string): string {
  const named = chosen.filter((each) => each !== OTHER);
  const own = chosen.includes(OTHER) && other.trim() ? [`${OTHER} - ${other}`] : [];
  return [...named, ...own].join(', ') || 'None';
}

/** The platform leaves a place for the agency's name. */
export function withAgency(question: FeedbackQuestion, agencyName: string): FeedbackQuestion {
  const fill = (text: string) => text.replace('[Agency]', () => agencyName);
  const { options } = question;
  return {
    ...question,
    question: fill(question.question),
    ...(options && { options: options.map(fill) }),
  };
}
