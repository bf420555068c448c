import { Service, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { CandidateProfileService } from '../../candidate-profile.service';
import { ResumeService } from '../../resume.service';
import { type ResumeRow, educationRow, employmentRow } from './resume-rows';

/** A row that can hand its record to the form. */
export interface ResumeEntry extends ResumeRow {
  readonly handOver: () => void;
}

/** A part of the resume that is entered by hand; its `key` is also the address of its form. */
export interface ResumeSection {
  readonly key: 'education' | 'employmentHistory';
  /** The part of the profile by which the agency asks for it. */
  readonly code: string;
  readonly label: string;
  readonly load: () => Observable<readonly ResumeEntry[]>;
  readonly remove: (id: number) => Observable<unknown>;
  readonly removedText?: string;
}

/** What stands on the resume page beside the uploaded file. */
@Service()
export class ResumeSections {
  private readonly profile = inject(CandidateProfileService);
  private readonly records = inject(ResumeService);

  readonly all: readonly ResumeSection[] = [
    {
      key: 'education',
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
      removedText: 'Education details has been deleted successfully',
    },
    {
      key: 'employmentHistory',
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
