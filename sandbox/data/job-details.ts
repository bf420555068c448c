/*
 * Makes up the part of a job that is told only when its details are opened. Facts that the job
 * already holds are copied or turned into labels, and the rest is drawn from dice seeded with the
 * job's id, so nothing has to be stored. The draws happen in the order in which the fields are
 * written: adding, removing or moving one changes the values of the fields after it.
 */
import type { JobDetailsRecord } from '../../src/app/jobs/job-details-record.ts';
import { Dice } from './dice.ts';
import { websiteOf } from './facilities.ts';
import type { Job } from './jobs.ts';
import { charting, labelOf, traumaLevels } from './masters.ts';
import { weekOf } from './weekly-pay.ts';

/**
 * Keyed by the label of the specialty, so renaming one in the master lists loses its text here;
 * specialties without an entry get null.
 */
const procedures: Readonly<Record<string, string>> = {
  'Intensive Care Unit': 'Arterial lines, CRRT, post-operative recovery',
  'Operating Room': 'Orthopedic, general and vascular surgery',
  'Labor and Delivery': 'Inductions, epidural monitoring, C-section recovery',
  'Emergency Department': 'Triage, conscious sedation, trauma resuscitation',
  Telemetry: 'Cardiac drips, cardioversion, post-cath care',
};

const benefits = [
  'Medical, dental and vision from day one',
  '401(k) with company match',
  'License and certification reimbursement',
  'Weekly pay',
];

/** What only the details of a job tell; the same in every run, and different from job to job. */
export function detailsOf(job: Job): Partial<JobDetailsRecord> {
  // The offset gives the details a sequence of their own: job 9001 was itself drawn with seed
  // 9001, and its details use 59001. New draws here therefore leave the job unchanged.
  const dice = new Dice(job.jobId + 50_000);
  // Nonclinical jobs skip the fields of a unit together with their draws, so their later fields
  // use earlier numbers of the sequence.
  const isClinical = job.offeringId !== 'NONCLINICAL';
  // Uses up one draw whether or not the value is kept, so changing a percentage leaves the other
  // fields as they are.
  const some = <Value>(percent: number, value: Value) => (dice.chance(percent) ? value : null);
  return {
    jobDescription: job.jobDescription,
    certificates: job.certificates,
    shiftPerWeek: weekOf(job).shifts,
    callRequiredDetails: some(25, 'One weekend a month'),
    licenseStates: some(30, `${job.state}, or a compact license`),
    credentialing: some(60, 'Four to six weeks'),
    agencyBenefits: some(80, benefits.join('\n')),
    bonusStructure: job.jobTypeId === 'PERM' ? some(40, 'Quarterly, by quality measures') : null,
    vacation: job.jobTypeId === 'PERM' ? some(70, 'Five weeks') : null,
    computerChartingSystem: labelOf(charting, job.chartingId),
    ...(isClinical && {
      unitName: `${dice.between(2, 6)} ${dice.pick(['North', 'South', 'East', 'West'])}`,
      equipments: some(40, 'Monitors with central station, smart pumps'),
      procedures: procedures[job.specialty] ?? null,
    }),
    unitDescription: some(
      70,
      `<p>A calm, well-equipped ${job.specialty} unit.</p><ul><li>Break relief on every shift</li><li>Educator on site</li></ul>`,
    ),
    facilityDetails: {
      offeringId: job.offeringId,
      facilityBeds: job.facilityDetails.facilityBeds,
      noOfBeds: dice.between(12, 40),
      uniform: dice.pick(['Navy scrubs', 'Scrubs in any color', 'Ceil blue scrubs']),
      traumaLevel: labelOf(traumaLevels, job.traumaLevelId),
      cancellationPolicy: some(50, 'One shift every two weeks can be cancelled'),
      facilitySpecificRequirementsMobile: some(
        60,
        'Flu vaccination or waiver\nTwo references of the last year\nNo more than two gaps in employment',
      ),
      hospitalInformation: job.facilityDetails.hospitalInformation,
      hospitalWebsite: some(70, websiteOf(job)),
      communityInformation: some(80, `${job.city} has good schools\nAn airport half an hour away`),
    },
  };
}
