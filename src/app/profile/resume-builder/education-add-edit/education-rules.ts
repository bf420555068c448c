import { type SchemaPathTree, hidden } from '@angular/forms/signals';
import { requireAnswer } from '@app/core/forms/form-rules';
import {
  type ProfileFieldRule,
  setProfileFormPermissions,
} from '@app/core/profile/profile-form-permissions';
import { type PlacePart, placeRules } from '../place/resume-place';
import type { EducationInfo } from './education-info';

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
