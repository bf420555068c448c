import {
  ICON_LOCAL_BLUE,
  ICON_NURSING_BLUE,
  ICON_PERDIEM_BLUE,
  ICON_TRAVEL_BLUE,
} from '@app/core/app-icons';
import { isProvider } from '@app/core/calculations';
import type { JobRecord } from '@app/core/jobs/job-record';
import { JobType } from '@app/core/options';

interface OtherJobType {
  readonly jobType: JobType;
  readonly label: string;
  readonly icon: string;
}

export type OtherTypesPresent = Pick<
  JobRecord,
  'offeringId' | 'travelJobPresent' | 'localJobPresent' | 'staffJobPresent' | 'prnJobPresent'
>;

/** The other types of jobs that the facility has. */
export function otherJobTypes(record: OtherTypesPresent): readonly OtherJobType[] {
  const local = isProvider(record.offeringId) ? 'Locums' : 'Local';
  const types: readonly (OtherJobType & { readonly present?: boolean })[] = [
    {
      present: record.travelJobPresent,
      jobType: JobType.Travel,
      label: 'Travel',
      icon: ICON_TRAVEL_BLUE,
    },
    {
      present: record.localJobPresent,
      jobType: JobType.Local,
      label: local,
      icon: ICON_LOCAL_BLUE,
    },
    {
      present: record.staffJobPresent,
      jobType: JobType.Staff,
      label: 'Staff',
      icon: ICON_NURSING_BLUE,
    },
    {
      present: record.prnJobPresent,
      jobType: JobType.PerDiem,
      label: 'Per Diem',
      icon: ICON_PERDIEM_BLUE,
    },
  ];
  return types.filter(({ present }) => present);
}
