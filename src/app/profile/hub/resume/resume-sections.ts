import { inject, Service } from '@angular/core';
import { formatDate, getDate } from '@app/core/calculations';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { map, type Observable } from 'rxjs';
import { CandidateProfileService } from '../../candidate-profile.service';
import { ResumeService } from '../../resume-builder/resume.service';
import type { EducationRecord, EmploymentHistoryRecord } from '../../resume-builder/resume-records';
import { updatedLine } from '../../updated-line';

/** A record in the list of its section. */
export interface ResumeEntry {
  readonly id: number;
  readonly title: string;
  readonly lines: readonly string[];
  readonly isGap?: boolean;
  readonly isExpired?: boolean;
  readonly isPending?: boolean;
  readonly canDelete?: boolean;
  /** Gives the record to a form that doesn't fetch it. */
  readonly handOver?: () => void;
}

export function educationRow(school: EducationRecord): ResumeEntry {
  const { educationId, graduationDate, modifiedDate, schoolName } = school;
  return {
    id: educationId ?? 0,
    title: [schoolName, month(graduationDate)].filter(Boolean).join(', '),
    lines: updatedLine(modifiedDate),
  };
}

export function employmentRow(employment: EmploymentHistoryRecord): ResumeEntry {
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

/** A part of the resume that is entered by hand. */
export interface ResumeBuilderSection {
  /** The name of its completion flag. */
  readonly key: 'education' | 'employmentHistory' | 'certifications' | 'licenses';
  /** Of its form, below the resume by its parts. */
  readonly path: string;
  /** The part of the profile by which the agency asks for it. */
  readonly code: string;
  readonly label: string;
  readonly load: () => Observable<readonly ResumeEntry[]>;
  readonly remove?: (id: number) => Observable<unknown>;
  /** Says that an entry is gone. */
  readonly tellRemoved?: () => Promise<void>;
}

/** What stands on the resume page beside the uploaded file. */
@Service()
export class ResumeSections {
  private readonly feedback = inject(FeedbackService);
  private readonly profile = inject(CandidateProfileService);
  private readonly records = inject(ResumeService);

  readonly all: readonly ResumeBuilderSection[] = [
    {
      key: 'education',
      path: 'education',
      code: 'EDUCATION',
      label: 'Education',
      load: () =>
        this.records.getEducationList().pipe(
          map((schools) =>
            schools.map((school) => ({
              ...educationRow(school),
              handOver: () => this.profile.setProfileSectionDetails('education', school),
            })),
          ),
        ),
      remove: (id) => this.records.deleteEducationList(id),
      tellRemoved: () =>
        this.feedback.presentToast('Education details has been deleted successfully', {
          duration: 3000,
          color: 'success',
        }),
    },
    {
      key: 'employmentHistory',
      path: 'employmentHistory',
      code: 'WORKHISTORY',
      label: 'Employment History',
      load: () =>
        this.records.getEmploymentHistoryDetails().pipe(
          map((employments) =>
            employments.map((employment) => ({
              ...employmentRow(employment),
              handOver: () =>
                this.profile.setProfileSectionDetails('employmentHistory', employment),
            })),
          ),
        ),
      remove: (id) => this.records.deleteEmploymentHistory(id),
    },
  ];
}
