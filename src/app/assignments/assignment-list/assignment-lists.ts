import type { AssignmentCard } from '@app/core/api/assignment-card';
import { isoDay } from '@app/core/calculations';
import type { AssignmentLists } from '../assignment-records';

export type Segment = 'current' | 'upcoming' | 'past';

export const listOf: Readonly<Record<Segment, keyof AssignmentLists>> = {
  current: 'currentAssignments',
  upcoming: 'futureAssignments',
  past: 'pastAssignments',
};

interface EmptyText {
  readonly heading: string;
  readonly text: string;
  readonly leadsToJobs?: boolean;
}

/** What stands in the place of an empty list. */
export function emptyTexts(hasShifts: boolean): Readonly<Record<Segment | 'extension', EmptyText>> {
  const visitJobs = `Visit the ${hasShifts ? 'jobs or shifts' : 'jobs'} page to snag a new adventure with us!`;
  return {
    extension: {
      heading: 'No Assignments For Extension',
      text: 'You have no current assignments to extend!',
    },
    current: {
      heading: 'No Current Assignments',
      text: `You are not currently on assignment. ${visitJobs}`,
      leadsToJobs: true,
    },
    upcoming: {
      heading: 'No Upcoming Assignments',
      text: `You are not currently booked for a new assignment. ${visitJobs}`,
      leadsToJobs: true,
    },
    past: {
      heading: 'No Past Assignments',
      text: 'You have no completed assignments on record. When you complete your first assignment it will show up here!',
    },
  };
}

/** A list that is missing is empty. */
export function changeLists(
  { currentAssignments, futureAssignments, pastAssignments }: AssignmentLists,
  change: (list: readonly AssignmentCard[]) => readonly AssignmentCard[],
): AssignmentLists {
  return {
    currentAssignments: change(currentAssignments ?? []),
    futureAssignments: change(futureAssignments ?? []),
    pastAssignments: change(pastAssignments ?? []),
  };
}

/** By the day on which each begins; the platform's order stays among those of one day. */
export function sortedLists(lists: AssignmentLists): AssignmentLists {
  const dayOf = ({ startDate }: AssignmentCard) => isoDay(startDate ?? '');
  return changeLists(lists, (list) =>
    [...list].sort((one, other) => dayOf(one).localeCompare(dayOf(other))),
  );
}

/** The list draws its gauges in calmer colours than the other screens. */
export function gaugeColour(percentage: number | null | undefined): string {
  const share = percentage ?? 100;
  if (share <= 50) return '#E32323';
  return share < 100 ? '#F4B21F' : '#3BAA50';
}
