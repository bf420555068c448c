import {
  type SubmittalCard,
  type SubmittalList,
  submittalLists,
  type SubmittalsReply,
} from '../submittal-records';
import {
  highlightStepsCompleted,
  type ProgressStep,
  type SubmittalStatus,
} from '../submittal-rules';

/** An application with the stations that it has passed. */
export interface Application {
  readonly card: SubmittalCard;
  readonly steps: readonly ProgressStep[];
}

type ApplicationLists = Readonly<Record<SubmittalList, readonly Application[]>>;

const statusOf: Readonly<Record<SubmittalList, SubmittalStatus>> = {
  offered: 'offered',
  interviewed: 'interviewed',
  submitted: 'submitted',
  appliedJobs: 'applied',
};

/** Sorts a reply: what another company fills stands last among those applied for, however far it is. */
export function applicationLists(reply: SubmittalsReply): ApplicationLists {
  const known = (list: SubmittalList) => reply[list] ?? [];
  const contracts = submittalLists.filter((list) => list !== 'appliedJobs');
  const elsewhere = contracts.flatMap((list) =>
    known(list)
      .filter((card) => card.msp)
      .reverse(),
  );
  const cards = (list: SubmittalList) =>
    list === 'appliedJobs'
      ? [...known(list), ...elsewhere]
      : known(list).filter((card) => !card.msp);
  const entries = submittalLists.map((list) => [
    list,
    cards(list).map((card) => ({ card, steps: highlightStepsCompleted(statusOf[list], card) })),
  ]);
  return Object.fromEntries(entries) as ApplicationLists;
}

/** All of them, those with most progress first; or those of one status. */
export function getSortedData(
  lists: ApplicationLists,
  status: SubmittalStatus | null,
): readonly Application[] {
  return submittalLists
    .filter((list) => !status || statusOf[list] === status)
    .flatMap((list) => lists[list]);
}
