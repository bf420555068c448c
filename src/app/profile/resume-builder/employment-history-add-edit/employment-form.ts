import { formatDate, getDate } from '@app/core/calculations';
import { fieldsOf } from '@app/core/forms/whole-record';
import type { ProfileFieldPermission } from '@app/core/profile/profile-field-permissions';
import type { EmploymentHistoryRecord, EmploymentHistoryType } from '../resume-records';
import { NO_PLACE, type ResumePlace, placeRecord } from '../place/resume-place';
import { type EmploymentField, FIELDS, NO_ANSWER } from './employment-fields';
import { type EmploymentKey, fieldRule } from './employment-kinds';

type Answers = {
  readonly [Field in EmploymentField as Field['name']]: (typeof NO_ANSWER)[Field['widget']];
};

/** What the form of an employment or a gap holds. */
export type EmploymentInfo = Answers & {
  readonly id: number | null;
  readonly employmentHistoryType: EmploymentHistoryType;
  readonly place: ResumePlace;
};

const NO_ANSWERS = Object.fromEntries(
  FIELDS.map(({ name, widget }) => [name, NO_ANSWER[widget]]),
) as Answers;

export const NO_EMPLOYMENT: EmploymentInfo = {
  ...NO_ANSWERS,
  id: null,
  employmentHistoryType: 'CLINICAL',
  place: NO_PLACE,
};

export function toForm(record: EmploymentHistoryRecord, place: ResumePlace): EmploymentInfo {
  const info = fieldsOf(NO_EMPLOYMENT, record);
  return { ...info, employedToDate: info.presentlyEmployed ? null : info.employedToDate, place };
}

/** All that is stored goes back, also what the agency doesn't show. */
export function toRecord(
  { place, ...info }: EmploymentInfo,
  { city, cityText }: Pick<ResumePlace, 'city' | 'cityText'>,
): EmploymentHistoryRecord {
  const { state: stateName, ...where } = placeRecord(place);
  return {
    ...info,
    ...where,
    stateName,
    cityName: city,
    cityText,
    employedFromDate: day(info.employedFromDate),
    employedToDate: day(info.employedToDate),
    // Where the agency doesn't ask for it, a last day ends a current job.
    presentlyEmployed: info.presentlyEmployed && !info.employedToDate,
    floatedUnits: info.floatedUnits ?? [],
    dataUploadSource: 'CANDIDATE',
  };
}

const day = (text: string | null) => formatDate(getDate(text));

/** Keeps of an entry what the form shows for its new kind; the rest begins empty. */
export function changeKind(
  info: EmploymentInfo,
  type: EmploymentHistoryType,
  isGranted: (key: ProfileFieldPermission) => boolean,
): EmploymentInfo {
  const isShown = (key: EmploymentKey) => isGranted(fieldRule(type, key).viewKey);
  const kept = FIELDS.filter(
    ({ kinds, key }) => kinds.some((each) => each === type) && (!key || isShown(key)),
  );
  const { place } = info;
  return {
    ...NO_EMPLOYMENT,
    ...Object.fromEntries(kept.map(({ name }) => [name, info[name]])),
    id: info.id,
    employmentHistoryType: type,
    place: {
      ...NO_PLACE,
      ...(isShown('COUNTRY') && {
        international: place.international,
        countryId: place.countryId,
        country: place.country,
      }),
      ...(isShown('STATE') && { stateId: place.stateId, state: place.state }),
      ...(isShown('CITY') && { city: place.city }),
      ...(isShown('CITY_TEXT') && { cityText: place.cityText }),
    },
  };
}
