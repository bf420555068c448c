/*
 * Puts together the text of a job and its list of certificates from stock sentences chosen by
 * career. The caller passes its own dice, and the number of draws is the same for every career,
 * three for a description and one for the certificates, because a list with a single entry uses up
 * a draw too. Adding sentences changes the texts of existing jobs, but not what is drawn after
 * them.
 */
import type { Dice } from './dice.ts';
import type { OfferingId } from './masters.ts';

interface Subject {
  readonly profession: string;
  readonly specialty: string;
  readonly clientName: string;
  readonly city: string;
}

/**
 * Each one continues a sentence that ends with the city, so it has to start with a verb in lower
 * case.
 */
const openings = [
  'joins a close team that hands over on time and covers for each other.',
  'works with experienced colleagues and a charge lead who is on the floor every shift.',
  'takes over from a long-serving colleague.',
  'supports a growing unit that opened twelve new rooms this year.',
];
const dailyWork: Readonly<Record<OfferingId, readonly string[]>> = {
  NURSING: [
    'Assess patients, give medication and keep families informed.',
    'Plan care with the physicians, admit and discharge patients, and chart at the bedside.',
  ],
  ALLIED: [
    'Carry out ordered treatments and tests, and report results the same day.',
    'Evaluate patients, set goals with them and follow their progress.',
  ],
  ADVANCE_PRACTICE: ['Examine and treat patients of your own, with a physician to turn to.'],
  PHYS_ADV_PRACTICE: ['Lead the care of your patients, with a full support team on every shift.'],
  NONCLINICAL: ['Keep the work behind the care running, and be a friendly voice to everyone.'],
};
const orientation = [
  'Orientation takes one shift; parking is free.',
  'Two shifts of orientation, then your own assignment.',
  'Scrubs are provided, and the cafeteria is open all night.',
];

export function descriptionOf(dice: Dice, offeringId: OfferingId, subject: Subject): string {
  const { profession, specialty, clientName, city } = subject;
  // Three lines in a fixed order, parted by line breaks: who and where, the daily work, the
  // orientation.
  return [
    `This ${profession} (${specialty}) at ${clientName} in ${city} ${dice.pick(openings)}`,
    dice.pick(dailyWork[offeringId]),
    dice.pick(orientation),
  ].join('\n');
}

/**
 * Each entry is one complete choice, with its names parted by commas; repeating an entry would
 * make it more frequent.
 */
const certificates: Readonly<Record<OfferingId, readonly string[]>> = {
  NURSING: ['BLS,ACLS', 'BLS', 'BLS,ACLS,PALS'],
  ALLIED: ['BLS'],
  ADVANCE_PRACTICE: ['BLS,ACLS'],
  PHYS_ADV_PRACTICE: ['BLS,ACLS,Board Certification'],
  NONCLINICAL: [''],
};

export const certificatesOf = (dice: Dice, offeringId: OfferingId): string =>
  dice.pick(certificates[offeringId]);
