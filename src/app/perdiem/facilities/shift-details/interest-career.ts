import type {
  EmploymentInfoDetails,
  ProfessionAndSpecialty,
} from '@app/profile/general-information-records';
import type { FacilityRecord } from './facility-facts';

type Work = Pick<FacilityRecord, 'professionId' | 'specialtyId'>;
type Ids = readonly number[] | null | undefined;

const holds = (ids: Ids, id: number | undefined) => id !== undefined && !!ids?.includes(id);

/** The ids with this one among them. */
const withId = (ids: Ids, id: number | undefined) =>
  id === undefined || holds(ids, id) ? (ids ?? []) : [...(ids ?? []), id];

/** The candidate looks for work of this profession and specialty already. */
export function holdsCareer(career: EmploymentInfoDetails, work: Work): boolean {
  return (
    holds(career.professionIds, work.professionId) && holds(career.specialtyIds, work.specialtyId)
  );
}

export function addCareer(career: EmploymentInfoDetails, work: Work): ProfessionAndSpecialty {
  return {
    professionIds: withId(career.professionIds, work.professionId),
    specialtyIds: withId(career.specialtyIds, work.specialtyId),
    primarySpecialtyId: career.primarySpecialtyId ?? null,
  };
}
