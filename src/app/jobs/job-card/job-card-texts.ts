import { startText } from '@app/ui/map-view/map-texts';
import { type JobCardVariant, isNonClinicalStaff } from '../job-pay-lines';
import {
  displayShiftType,
  isProviderWithJobTypeLocal,
  isProviderWithJobTypelp,
  isProviderWithStaff,
} from '../job-pay-rules';
import type { JobRecord } from '../job-record';

/** As "Austin, TX". */
export function placeLine({ city, stateCode }: Pick<JobRecord, 'city' | 'stateCode'>): string {
  return [city, stateCode].filter(Boolean).join(', ');
}

/** How much of the week the job takes, below its place. */
export function hoursLines(job: JobRecord, variant: JobCardVariant): readonly string[] {
  const { offeringId, jobTypeId, scheduledHours } = job;
  if (variant === 'featured') return [];
  if (variant === 'search' && isNonClinicalStaff(offeringId, jobTypeId)) return officeHours(job);
  return scheduledHours && !isProviderWithJobTypelp(offeringId, jobTypeId) ? [scheduledHours] : [];
}

function officeHours(job: JobRecord): readonly string[] {
  const isPaid = [
    job.salaryMaximumBillRate,
    job.salaryMinimumBillRate,
    job.hourlyHighBillRate,
    job.hourlyLowBillRate,
  ].some(Boolean);
  return [
    ...(job.salary || job.salaryMinimumBillRate ? ['Full Time'] : []),
    ...(job.scheduledHours && (isPaid || job.profession !== 'Corporate')
      ? [job.scheduledHours]
      : []),
  ];
}

/** Providers look for a post by its name. */
export function titleLine(job: JobRecord, variant: JobCardVariant): string | undefined {
  const { offeringId, jobTypeId, jobTitle } = job;
  const named = variant === 'otherTypes' ? isProviderWithStaff : isProviderWithJobTypelp;
  return named(offeringId, jobTypeId) ? jobTitle : undefined;
}

export function shiftLabel(job: JobRecord): string | undefined {
  return isProviderWithStaff(job.offeringId, job.jobTypeId) ? undefined : displayShiftType(job);
}

/** The colour that a shift has all over the app: a style class, none for mixed and custom shifts. */
export function shiftColour(shift = ''): 'day' | 'mid' | 'night' | '' {
  const colours = { Days: 'day', Mids: 'mid', Nights: 'night' } as const;
  return shift in colours ? colours[shift as keyof typeof colours] : '';
}

export function distanceText(job: JobRecord, variant: JobCardVariant): string | undefined {
  if (variant !== 'search' || isProviderWithJobTypelp(job.offeringId, job.jobTypeId)) {
    return undefined;
  }
  return job.distance ? `${job.distance} miles from home` : undefined;
}

/** One opening goes without saying. */
export function openingsText(job: JobRecord, variant: JobCardVariant): string | undefined {
  const { offeringId, jobTypeId, availableOpenings = 0 } = job;
  if (variant === 'featured' || isProviderWithJobTypelp(offeringId, jobTypeId)) return undefined;
  return availableOpenings > 1 ? `${availableOpenings} Openings` : undefined;
}

/** When a contract starts and how long it runs: "ASAP | 13 Weeks". */
export function startLine(job: JobRecord, variant: JobCardVariant, now: Date): string | undefined {
  if (isProviderWithJobTypeLocal(job.offeringId, job.jobTypeId)) return undefined;
  const start = startText(job.startDate, now);
  if (variant === 'otherTypes') return [start, job.duration].filter(Boolean).join(' ');
  if (job.jobType === 'Permanent') return undefined;
  return [start, titleCase(job.duration)].filter(Boolean).join(' | ');
}

function titleCase(text = ''): string {
  return text.toLowerCase().replace(/(?<!\S)\S/g, (letter) => letter.toUpperCase());
}

/** What a staff job offers beside its pay: "Relocation | CME". At most three are named. */
export function setBonusesListString(job: JobRecord): string {
  if (job.jobType !== 'Permanent') return '';
  const bonuses = [
    job.relocationPackage ? 'Relocation' : '',
    job.signOnBonusDetails ? 'Sign On' : '',
    job.studentLoan ? 'Student Loan' : '',
    job.cme ? 'CME' : '',
  ];
  return bonuses.filter(Boolean).slice(0, 3).join(' | ');
}
