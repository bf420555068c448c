import {
  isNonClinicalStaff,
  type JobCardVariant,
  payLines,
  payTitle,
} from '@app/core/jobs/job-pay-lines';
import {
  displayShiftType,
  isProviderWithJobTypeLocal,
  isProviderWithJobTypelp,
  isProviderWithStaff,
} from '@app/core/jobs/job-pay-rules';
import type { JobRecord } from '@app/core/jobs/job-record';
import {
  milesFromHome,
  placeLine,
  recordName,
  roleLine,
  roleWithType,
  startText,
} from '@app/core/jobs/job-texts';

/** All that the card of a job says, as of this moment; among jobs of all types also which one it is. */
export function jobCardTexts(
  job: JobRecord,
  variant: JobCardVariant,
  now: Date,
  { isMixed = false } = {},
) {
  const inList = variant !== 'featured';
  const inSearch = variant === 'search';
  const isSaved = variant === 'saved';
  const shift = shiftLabel(job);
  const role = isMixed ? roleWithType(job) : roleLine(job);
  return {
    name: recordName(job, role),
    role,
    place: placeLine(job),
    title: titleLine(job, variant),
    payTitle: payTitle(job),
    pay: payLines(job, variant),
    distance: inSearch || isSaved ? distanceText(job) : undefined,
    work: (inList ? [...hoursLines(job, variant), openingsText(job)] : [shift]).filter(Boolean),
    shift,
    start: startLine(job, variant, now),
    bonuses: inSearch ? setBonusesListString(job) : '',
    isFeatured: !inList || (!isSaved && !!job.featured),
    isHot: inList && !isSaved && !!job.hotJob,
    isAutoOffer: inList && !isSaved && !!job.autoOffer,
    isApplied: inSearch && !!job.applied,
  };
}

/** Providers look for a post by its name. */
function titleLine(job: JobRecord, variant: JobCardVariant): string | undefined {
  const isNamed = variant === 'otherTypes' ? isProviderWithStaff : isProviderWithJobTypelp;
  return isNamed(job.offeringId, job.jobTypeId) ? job.jobTitle : undefined;
}

function distanceText({ offeringId, jobTypeId, distance }: JobRecord): string | undefined {
  return isProviderWithJobTypelp(offeringId, jobTypeId) ? undefined : milesFromHome(distance);
}

/** How much of the week the job takes. */
function hoursLines(job: JobRecord, variant: JobCardVariant): readonly (string | undefined)[] {
  const { offeringId, jobTypeId, scheduledHours } = job;
  const tellsOffice = variant === 'search' || variant === 'saved';
  if (tellsOffice && isNonClinicalStaff(offeringId, jobTypeId)) return officeHours(job);
  return isProviderWithJobTypelp(offeringId, jobTypeId) ? [] : [scheduledHours];
}

export function officeHours(job: JobRecord): readonly (string | undefined)[] {
  return [
    job.salary || job.salaryMinimumBillRate ? 'Full Time' : undefined,
    tellsStaffPay(job) || job.profession !== 'Corporate' ? job.scheduledHours : undefined,
  ];
}

export function tellsStaffPay(job: JobRecord): boolean {
  return [
    job.salaryMaximumBillRate,
    job.salaryMinimumBillRate,
    job.hourlyHighBillRate,
    job.hourlyLowBillRate,
  ].some(Boolean);
}

/** One opening goes without saying. */
function openingsText(job: JobRecord): string | undefined {
  const { offeringId, jobTypeId, availableOpenings = 0 } = job;
  if (availableOpenings <= 1 || isProviderWithJobTypelp(offeringId, jobTypeId)) return undefined;
  return `${availableOpenings}\u00a0Openings`;
}

function shiftLabel(job: JobRecord): string | undefined {
  return isProviderWithStaff(job.offeringId, job.jobTypeId) ? undefined : displayShiftType(job);
}

/** When a contract starts and how long it runs: "ASAP | 13 Weeks". */
function startLine(job: JobRecord, variant: JobCardVariant, now: Date): string | undefined {
  if (isProviderWithJobTypeLocal(job.offeringId, job.jobTypeId)) return undefined;
  if (job.jobType === 'Permanent' && variant !== 'otherTypes') return undefined;
  return [startText(job.startDate, now), titleCase(job.duration).replace(' ', '\u00a0')]
    .filter(Boolean)
    .join('\u00a0| ');
}

function titleCase(text: string | null | undefined): string {
  return (text ?? '').toLowerCase().replace(/(^|\s)\S/g, (start) => start.toUpperCase());
}

/** What a staff job offers beside its pay: "Relocation | CME". At most three are named. */
function setBonusesListString(job: JobRecord): string {
  if (job.jobType !== 'Permanent') return '';
  const bonuses = [
    job.relocationPackage ? 'Relocation' : '',
    job.signOnBonusDetails || job.signOnBonus ? 'Sign On' : '',
    job.studentLoan ? 'Student Loan' : '',
    job.cme ? 'CME' : '',
  ];
  return bonuses.filter(Boolean).slice(0, 3).join(' | ');
}
