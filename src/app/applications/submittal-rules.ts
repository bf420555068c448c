import { ICON_CALL, ICON_DOC_BUNDEL, ICON_FILE, ICON_PAPER_PLANE } from '@app/core/app-icons';
import { JobType, OfferResponseStatus } from '@app/core/options';
import { type SubmittalCard, SubmittalStatusCode } from './submittal-records';

/** What the list of applications can be narrowed to. */
export type SubmittalStatus = 'applied' | 'submitted' | 'interviewed' | 'offered' | 'cleared';

interface SubmittalFilter {
  readonly label: string;
  /** None for all. */
  readonly value: SubmittalStatus | null;
}

const contracts: readonly string[] = [JobType.Travel, JobType.Local, JobType.Staff];
const shifts: readonly string[] = [JobType.PerDiem];

const SubmittalFilterOptions: readonly (SubmittalFilter & { jobTypeIds: readonly string[] })[] = [
  { label: 'All Applications', value: null, jobTypeIds: [...contracts, ...shifts] },
  { label: 'Applied', value: 'applied', jobTypeIds: [...contracts, ...shifts] },
  { label: 'Submitted', value: 'submitted', jobTypeIds: contracts },
  { label: 'Interviewed', value: 'interviewed', jobTypeIds: contracts },
  { label: 'Offered', value: 'offered', jobTypeIds: contracts },
  { label: 'Cleared', value: 'cleared', jobTypeIds: shifts },
];

/** What the applications of a job type can be narrowed to; the first is all of them. */
export function getSubmittalFilters(jobTypeId: string | undefined): readonly SubmittalFilter[] {
  return SubmittalFilterOptions.filter(({ jobTypeIds }) => jobTypeIds.includes(jobTypeId ?? ''));
}

/** Status codes by the list in which such an application stands. */
export const applicationStatuses: Readonly<
  Record<'offeredStatuses' | 'interviewedStatuses' | 'submiitedStatuses', readonly string[]>
> = {
  offeredStatuses: [
    SubmittalStatusCode.Offered,
    SubmittalStatusCode.OfferSent,
    // The facility has yet to agree.
    OfferResponseStatus.OFFER_ACCEPTED_WITH_CONDITION,
  ],
  interviewedStatuses: [SubmittalStatusCode.Interviewing],
  submiitedStatuses: [
    SubmittalStatusCode.ApprovedBySalesRep,
    SubmittalStatusCode.AwaitingApproval,
    SubmittalStatusCode.SubmittedToClient,
    SubmittalStatusCode.ProfileViewed,
  ],
};

/** One of the stations of an application. */
export interface ProgressStep {
  readonly statusText: string;
  readonly fileIcon: string;
  readonly isActive: boolean;
}

const SubmittalProgressSteps: readonly (Omit<ProgressStep, 'isActive'> & {
  status: SubmittalStatus;
})[] = [
  { statusText: 'Applied', status: 'applied', fileIcon: ICON_FILE },
  { statusText: 'Submitted', status: 'submitted', fileIcon: ICON_PAPER_PLANE },
  { statusText: 'Interviewed', status: 'interviewed', fileIcon: ICON_CALL },
  { statusText: 'Offered', status: 'offered', fileIcon: ICON_DOC_BUNDEL },
];

/** The stations of an application up to its own; where no interview is asked for, there is none. */
export function highlightStepsCompleted(
  status: SubmittalStatus,
  { autoOffer, msp }: Pick<SubmittalCard, 'autoOffer' | 'msp'>,
): readonly ProgressStep[] {
  const reached = SubmittalProgressSteps.findIndex((step) => step.status === status);
  return SubmittalProgressSteps.map((step, index) => ({
    ...step,
    isActive: index <= reached && !msp,
  })).filter((step) => !autoOffer || step.status !== 'interviewed');
}

interface EmptyListMessage {
  readonly heading: string;
  readonly content: string;
}

const emptyLists: Readonly<Record<SubmittalStatus, EmptyListMessage>> = {
  applied: {
    heading: 'No New Applications',
    content:
      "Your job applications will appear here!  Once processed, they'll move to submitted so you can track your progress.",
  },
  submitted: {
    heading: 'No Current Submissions',
    content:
      'Your application hasn’t been submitted to the facility. Please make sure your profile is at 100%.',
  },
  interviewed: {
    heading: 'No Current Interviews',
    content:
      'Looks like you haven’t interviewed at any facilities yet. Once you’ve interviewed you will see it here.',
  },
  offered: {
    heading: 'No Current Offers',
    content:
      'You have no current offers. When you receive your offer it will be available to review and sign here!',
  },
  cleared: {
    heading: 'No Cleared Facilities',
    content:
      'You are not currently cleared at any facilities. When you are cleared you can see your facilities here!',
  },
};

/** What stands in the place of a list that holds nothing; `tab` where there are applications of other job types. */
export function getNoDataMessageByFilter(
  filter: SubmittalStatus | null | undefined,
  jobTypeId: string | undefined,
  tab = '',
): EmptyListMessage {
  if (!filter) {
    const positions = `${tab} positions`.trim();
    return {
      heading: 'No Applications Yet',
      content: `You have not applied to any ${positions}. Visit the Job Board to snag a new adventure with us!`,
    };
  }
  if (filter === 'applied' && jobTypeId === JobType.PerDiem) {
    return {
      heading: 'No New Applications',
      content:
        'Your job applications will appear here during the review process. Once compliant, they will move to “Cleared.”',
    };
  }
  return emptyLists[filter];
}

interface Facility {
  readonly clientName?: string | null;
  readonly fileComplete?: boolean;
}

/** Those first at which the candidate can work; each part by name. */
export function groupAndSortClients<Row extends Facility>(
  facilities: readonly Row[] | null | undefined,
): readonly Row[] {
  const name = ({ clientName }: Row) => (clientName ?? '').trim().toLowerCase();
  return [...(facilities ?? [])].sort(
    (one, other) =>
      Number(other.fileComplete ?? false) - Number(one.fileComplete ?? false) ||
      name(one).localeCompare(name(other)),
  );
}
