import { formatDate, getDate } from '@app/core/calculations';
import type { EducationRecord, EmploymentHistoryRecord } from '../../resume-builder/resume-records';
import { updatedLine } from '../../updated-line';

/** One school or employment, as its list shows it. */
export interface ResumeRow {
  readonly id: number;
  readonly title: string;
  readonly lines: readonly string[];
  readonly isGap: boolean;
}

export function educationRow(school: EducationRecord): ResumeRow {
  const { educationId, graduationDate, modifiedDate, schoolName } = school;
  return {
    id: educationId ?? 0,
    title: [schoolName, month(graduationDate)].filter(Boolean).join(', '),
    lines: updatedLine(modifiedDate),
    isGap: false,
  };
}

export function employmentRow(employment: EmploymentHistoryRecord): ResumeRow {
  const { employedFromDate, employedToDate, hospitalName, id, modifiedDate } = employment;
  const isGap = employment.employmentHistoryType === 'GAP';
  const period = `${month(employedFromDate) ?? ''} - ${month(employedToDate) ?? 'Present'}`;
  return {
    id: id ?? 0,
    // Not every agency asks for the employer's name.
    title: isGap ? 'Employment Gap' : hospitalName || employment.title || 'Employment',
    lines: [period, ...updatedLine(modifiedDate)],
    isGap,
  };
}

function month(day: string | null | undefined): string | null {
  return formatDate(getDate(day), 'MM/YYYY');
}
