import { hidden, type SchemaPathTree } from '@angular/forms/signals';
import { requireAnswer } from '@app/core/forms/form-rules';
import { fieldsOf, type Whole } from '@app/core/forms/whole-record';
import {
  type ProfileFieldRule,
  setProfileFormPermissions,
} from '@app/core/profile/profile-form-permissions';
import { toDay } from '../../typed-values';
import {
  NO_PLACE,
  type PlacePart,
  placeRecord,
  placeRules,
  type ResumePlace,
} from '../place/resume-place';
import type { EducationRecord } from '../resume-records';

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
    graduationDate: toDay(graduationDate),
    ...(place.international ? { degreeTypeId: null, customDegreeType } : { degreeTypeId }),
    ...(educationId === null && { dataUploadSource: 'CANDIDATE' }),
  };
}

const keys = {
  fieldOfStudy: 'FS',
  graduationDate: 'GD',
  nameAtGraduation: 'NAG',
  nameOnDegree: 'NSD',
} as const satisfies Partial<Record<keyof EducationInfo, string>>;

const placeKeys = {
  country: 'CN',
  state: 'STATE',
  city: 'CITY',
  cityText: 'CITY_TEXT',
} as const satisfies Record<PlacePart, string>;

const ruleOf = (
  key: (typeof keys)[keyof typeof keys] | (typeof placeKeys)[PlacePart],
): ProfileFieldRule => ({
  section: 'EDUCATION',
  viewKey: `EDU_VIEW_${key}`,
  requiredKey: `EDU_REQ_${key}`,
});

/** School and degree are always asked for, the rest as the agency wants it. */
export function educationRules(path: SchemaPathTree<EducationInfo>): void {
  requireAnswer(path.schoolName);
  requireAnswer(path.degreeTypeId);
  requireAnswer(path.customDegreeType);
  hidden(path.degreeTypeId, { when: ({ valueOf }) => valueOf(path.place.international) });
  hidden(path.customDegreeType, { when: ({ valueOf }) => !valueOf(path.place.international) });
  for (const [name, key] of Object.entries(keys) as [keyof typeof keys, 'FS'][]) {
    setProfileFormPermissions(path[name], ruleOf(key));
  }
  placeRules(path.place, (part) => ruleOf(placeKeys[part]));
}
