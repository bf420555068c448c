import { isProvider } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import { type CareerInfo, emptyRegistration } from './registration';

type Options = readonly SelectOption[];

/** What is chosen in step 2 from lists that depend on each other, from the top down. */
export type CareerList = 'offerings' | 'professions' | 'specialties' | 'jobTypes';

/** Both careers of providers are bound to states. */
export const needsLicence = ({ offerings }: CareerInfo): boolean => isProvider(offerings[0]?.value);

/** Non-clinical careers have staff jobs only. */
export const hasOnlyStaffJobs = ({ offerings }: CareerInfo): boolean =>
  offerings[0]?.value === 'NONCLINICAL';

export const hasTravel = (jobTypes: Options): boolean =>
  jobTypes.some(({ value }) => value === JobType.Travel);

/** The career after a new choice, without what belonged to the former one. */
export function afterChoice(career: CareerInfo, list: CareerList, chosen: Options): CareerInfo {
  switch (list) {
    case 'offerings':
      if (chosen[0]?.value === career.offerings[0]?.value) return career;
      return { ...emptyRegistration.career, offerings: chosen, zipCode: career.zipCode };
    case 'professions':
      if (chosen[0]?.value === career.professions[0]?.value) return career;
      return {
        ...career,
        professions: chosen,
        specialties: [],
        locationIds: chosen.length > 0 ? career.locationIds : [],
      };
    case 'jobTypes':
      return {
        ...career,
        jobTypes: chosen,
        hasTravelled: career.hasTravelled && hasTravel(chosen),
      };
    case 'specialties':
      return { ...career, specialties: chosen };
  }
}
