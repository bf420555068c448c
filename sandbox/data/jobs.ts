/*
 * Generates the open jobs from a table of counts. Each job gets its own dice, seeded with its id,
 * and passes them through the helpers for pay, times, marks and texts, so the order of these calls
 * decides what each one draws. Only when all jobs exist can they be compared, to mark which other
 * job types a facility offers. Ids follow the table: changing a count renumbers the jobs of the
 * rows below it and so changes their content. Dates are counted from today and move along with it.
 */
import type { JobRecord } from '../../src/app/core/jobs/job-record.ts';
import { day } from './dates.ts';
import { Dice } from './dice.ts';
import { facilities, type Facility } from './facilities.ts';
import { payOf } from './job-pay.ts';
import { certificatesOf, descriptionOf } from './job-texts.ts';
import {
  type JobTypeId,
  jobTypesIn,
  labelOf,
  type OfferingId,
  professions,
  settings,
  shiftTypesWithWeekends,
  specialties,
} from './masters.ts';

/** How many jobs of each career and job type are open: 400 in all. */
const openJobs: readonly [OfferingId, JobTypeId, number][] = [
  ['NURSING', 'TRAVEL', 150],
  ['NURSING', 'LOCAL', 45],
  ['NURSING', 'PERM', 35],
  ['ALLIED', 'TRAVEL', 50],
  ['ALLIED', 'LOCAL', 20],
  ['ALLIED', 'PERM', 20],
  ['ADVANCE_PRACTICE', 'TRAVEL', 5],
  ['ADVANCE_PRACTICE', 'LOCAL', 15],
  ['ADVANCE_PRACTICE', 'PERM', 12],
  ['PHYS_ADV_PRACTICE', 'LOCAL', 16],
  ['PHYS_ADV_PRACTICE', 'PERM', 12],
  ['NONCLINICAL', 'PERM', 20],
];

/** Jobs, numbered from 9001; what they hold is made up, but the same in every run. */
export const sampleJobs = (): Job[] =>
  withOtherTypes(
    openJobs
      .flatMap(([offeringId, jobTypeId, count]) =>
        Array.from({ length: count }, () => ({ offeringId, jobTypeId })),
      )
      .map(({ offeringId, jobTypeId }, index) => job(9001 + index, offeringId, jobTypeId)),
  );

export type Job = ReturnType<typeof job> & JobRecord;

/**
 * Each specialty is joined with its profession once, at load, because the career is known only to
 * the profession.
 */
const trades = specialties.map((specialty) => {
  const profession = professions.find((each) => each.value === specialty.professionId);
  if (!profession) throw new Error(`${specialty.label} belongs to no profession.`);
  return { specialty, profession, offeringId: profession.offeringId };
});

const physicianPosts = ['Attending Physician', 'Lead of the Outpatient Clinic', 'Night Coverage'];

/**
 * Draws a specialty within the career, then one of the facilities that have it: specialty 13 is
 * found at clients 502, 507, 512 and so on, twelve of the sixty. Jobs therefore meet in the same
 * unit often enough for the flags about other job types to be set.
 */
function job(jobId: number, offeringId: OfferingId, jobTypeId: JobTypeId) {
  const dice = new Dice(jobId);
  // Every career in the table needs at least one specialty, since picking from an empty list gives
  // undefined and taking it apart would throw.
  const { specialty, profession } = dice.pick(
    trades.filter((each) => each.offeringId === offeringId),
  );
  // Every facility has some units and not others, so that it often offers several jobs in one of them.
  const facility = dice.pick(
    facilities.filter((each) => (each.clientId + specialty.value) % 5 === 0),
  );
  // A permanent job uses no draw here, so its sequence runs one ahead of the other types from this
  // point.
  const scheduledHrsPerWeek = jobTypeId === 'PERM' ? 40 : dice.pick([36, 36, 40, 48]);
  const subject = { profession: profession.label, specialty: specialty.label };
  const wage = { offeringId, jobTypeId, scheduledHrsPerWeek, profession: profession.label };
  const { figures, weekly } = payOf(dice, wage);
  // The fields are evaluated from top to bottom, and with them the draws. Moving a line that uses
  // the dice alters all sample jobs.
  return {
    jobId,
    offeringId,
    ...subject,
    professionId: profession.value,
    specialtyId: specialty.value,
    jobTitle:
      offeringId === 'PHYS_ADV_PRACTICE'
        ? (physicianPosts[jobId % physicianPosts.length] ?? '')
        : `${specialty.label} ${profession.label}`,
    ...placeOf(facility),
    ...typeOf(offeringId, jobTypeId),
    ...figures,
    /** What the job earns a week, for sorting and filtering; 0 when it doesn't tell. */
    weekly,
    ...timesOf(dice, jobTypeId, scheduledHrsPerWeek),
    ...marksOf(dice),
    ...(jobTypeId === 'PERM' ? bonusesOf(dice) : {}),
    jobDescription: descriptionOf(dice, offeringId, { ...subject, ...facility }),
    certificates: certificatesOf(dice, offeringId),
    statusCode: 'OPEN',
    displayOnExternalJobBoard: true,
    ...(jobTypeId === 'TRAVEL' ? localRuleOf(jobId) : {}),
  };
}

function placeOf(facility: Facility) {
  // Beds and phone move into the nested details and the zip into the address line; all other
  // fields, such as `traumaLevelId` and `chartingId`, stay on the job, where the job details read
  // them.
  const { beds, settingId, zipcode, phone, ...place } = facility;
  return {
    ...place,
    settingId,
    setting: labelOf(settings, settingId),
    facilityDetails: {
      facilityBeds: beds,
      hospitalInformation: `${facility.clientName} serves ${facility.city} and its surroundings.`,
      address: `${facility.addressLine1}, ${facility.city}, ${facility.stateCode} ${zipcode}`,
      phone,
    },
  };
}

function typeOf(offeringId: OfferingId, jobTypeId: JobTypeId) {
  return { jobTypeId, jobType: labelOf(jobTypesIn(offeringId), jobTypeId) };
}

function timesOf(dice: Dice, jobTypeId: JobTypeId, scheduledHrsPerWeek: number) {
  const shift = dice.pick(shiftTypesWithWeekends);
  // Drawn for permanent jobs too, which then leave it out, so the dates below don't depend on the
  // job type through this step. Three of the five entries are 13, which makes it the usual length.
  const weeks = dice.pick([13, 13, 13, 8, 6]);
  return {
    startDate: day(dice.between(0, 60)),
    postedDate: day(-dice.between(0, 30)),
    scheduledHrsPerWeek,
    scheduledHours: `${scheduledHrsPerWeek} Hrs/Wk`,
    shiftTypeId: shift.value,
    shiftType: shift.label,
    shift: shift.label,
    contractWeeks: jobTypeId === 'PERM' ? undefined : weeks,
    duration: jobTypeId === 'PERM' ? undefined : `${weeks} weeks`,
  };
}

function marksOf(dice: Dice) {
  // Kept in a variable because the flag and its text must agree; a second draw could give one
  // without the other.
  const hotJob = dice.chance(15);
  return {
    hotJob,
    hotJobDisplay: hotJob ? 'This facility decides within two days.' : undefined,
    featured: dice.chance(10),
    exclusiveClient: dice.chance(8),
    autoOffer: dice.chance(8),
    firstTimeTraveler: dice.chance(30),
    msp: dice.chance(15) ? 'Tallgrass Staffing Partners' : undefined,
    availableOpenings: dice.pick([1, 1, 1, 2, 3, 5]),
  };
}

/** Some facilities want travelers from afar, or pay those who live near without the tax-free part. */
function localRuleOf(jobId: number) {
  // Separate dice, job 9001 using seed 99001, keep this rule for travel jobs from touching the
  // job's own sequence.
  const dice = new Dice(jobId + 90_000);
  return { noOfMiles: dice.pick([null, 50, 60]), acceptsLocalCandidate: dice.chance(70) };
}

function bonusesOf(dice: Dice) {
  // Four independent draws, so a permanent job may have all of these extras or none.
  const some = (text: string) => (dice.chance(40) ? text : undefined);
  return {
    relocationPackage: some('Up to $5,000 after the first month'),
    signOnBonusDetails: some('$10,000 in two halves'),
    studentLoan: some('Up to $250 a month'),
    cme: some('$2,000 and five days a year'),
  };
}

/** Every job tells which other types of jobs its facility offers in the same specialty. */
function withOtherTypes(jobs: readonly Job[]): Job[] {
  // The spaces keep the numbers apart; a travel job in specialty 13 at client 502 gives "502 13
  // TRAVEL".
  const key = (job: Job, jobTypeId: string) => [job.clientId, job.specialtyId, jobTypeId].join(' ');
  const present = new Set(jobs.map((each) => key(each, each.jobTypeId)));
  // A job's own type never counts, even if the facility has several such jobs: two travel jobs
  // alone in a unit leave all three flags false.
  const has = (job: Job, jobTypeId: JobTypeId) =>
    job.jobTypeId !== jobTypeId && present.has(key(job, jobTypeId));
  // Returns copies with the flags added and leaves the jobs passed in as they were.
  return jobs.map((each) => ({
    ...each,
    travelJobPresent: has(each, 'TRAVEL'),
    localJobPresent: has(each, 'LOCAL'),
    staffJobPresent: has(each, 'PERM'),
  }));
}
