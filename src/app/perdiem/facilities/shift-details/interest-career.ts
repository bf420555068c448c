import { hasId } from '@app/core/same-id';
import type {
  EmploymentInfoDetails,
  ProfessionAndSpecialty,
} from '@app/profile/general-information-records';
import type { FacilityRecord } from './facility-facts';

type Work = Pick<FacilityRecord, 'professionId' | 'specialtyId'>;
type Ids = readonly number[] | null | undefined;

/** The ids with this one among them. */
const withId = (ids: Ids, id: number | undefined) =>
  id === undefined || hasId(ids, id) ? (ids ?? []) : [...(ids ?? []), id];

/** The candidate looks for work of this profession and specialty already. */
export function holdsCareer(career: EmploymentInfoDetails, work: Work): boolean {
  return (
    hasId(career.professionIds, work.professionId) && hasId(career.specialtyIds, work.specialtyId)
  );
}

export function addCareer(career: EmploymentInfoDetails, work: Work): ProfessionAndSpecialty {
  return {
    professionIds: withId(career.professionIds, work.professionId),
    specialtyIds: withId(career.specialtyIds, work.specialtyId),
    primarySpecialtyId: career.primarySpecialtyId ?? null,
  };
}
