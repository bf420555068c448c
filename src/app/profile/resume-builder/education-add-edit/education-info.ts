import { formatDate, getDate } from '@app/core/calculations';
import { type Whole, fieldsOf } from '@app/core/forms/whole-record';
import type { EducationRecord } from '../resume-records';
import { NO_PLACE, type ResumePlace, placeRecord } from '../place/resume-place';

/** What the form of a school holds. */
export type EducationInfo = Whole<
  Pick<
    EducationRecord,
    | 'educationId'
    | 'schoolName'
    | 'fieldOfStudy'
    | 'degreeTypeId'
    | 'customDegreeType'
    | 'graduationDate'
    | 'nameAtGraduation'
    | 'nameOnDegree'
  >
> & { readonly place: ResumePlace };

export const NO_EDUCATION: EducationInfo = {
  educationId: null,
  schoolName: null,
  fieldOfStudy: null,
  degreeTypeId: null,
  customDegreeType: null,
  graduationDate: null,
  nameAtGraduation: null,
  nameOnDegree: null,
  place: NO_PLACE,
};

export function toForm(record: EducationRecord, place: ResumePlace): EducationInfo {
  return { ...fieldsOf(NO_EDUCATION, record), place };
}

/** A degree from abroad has no place in the agency's list: it is typed. */
export function toRecord({ place, ...info }: EducationInfo, city: string | null): EducationRecord {
  const { customDegreeType, degreeTypeId, educationId, graduationDate, ...rest } = info;
  return {
    ...rest,
    ...placeRecord(place),
    educationId,
    city,
    graduationDate: formatDate(getDate(graduationDate)),
    ...(place.international ? { degreeTypeId: null, customDegreeType } : { degreeTypeId }),
    ...(educationId === null && { dataUploadSource: 'CANDIDATE' }),
  };
}
