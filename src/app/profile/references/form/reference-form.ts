import { type Signal, inject } from '@angular/core';
import {
  type FieldContext,
  type SchemaPath,
  type SchemaPathTree,
  disabled,
  hidden,
} from '@angular/forms/signals';
import { isAnswer, requireAnswer } from '@app/core/forms/form-rules';
import {
  type ProfileFieldRule,
  setProfileFormPermissions,
} from '@app/core/profile/profile-form-permissions';
import { PermissionsService } from '@app/core/settings/permissions.service';
import type { ReferenceAnswers } from './reference-answers';

const section = 'REFERENCE';

/** The fields by what the agency's keys for them end in. */
const keys = {
  facilityName: 'FHN',
  title: 'TITLE',
  referenceTitleId: 'TITLE_DROP',
  referenceEmail: 'EMAIL',
  referencePhone: 'PN',
  contactTime: 'BTTC',
  referenceDescription: 'PRSN',
  candidateSSN: 'SSN',
  facilityPhoneNumber: 'FPN',
  facilityFaxNumber: 'FFN',
  primaryUnit: 'UNIT',
  nursePatientRatio: 'NURSE_PATIENT_RATIO',
  unitsFloatedTo: 'FLOAT_UNIT',
  workedAsCharge: 'WORK_AS_CHARGE',
  cellPhone: 'CELL_PHONE',
  workPhone: 'WORK_PHONE',
  countryId: 'COUNTRY',
  address: 'ADDRS',
  stateId: 'STATE',
  city: 'CITY',
  cityText: 'CITY_TEXT',
  zipcodeText: 'ZIP_TEXT',
  fromDate: 'FRMDT',
  toDate: 'TODT',
  presentlyEmployed: 'CRREMP',
  canWeContact: 'CWCNT',
} as const satisfies Partial<Record<keyof ReferenceAnswers, string>>;

const patterns: Partial<
  Record<keyof typeof keys, Pick<ProfileFieldRule, 'pattern' | 'patternMessage'>>
> = {
  referenceEmail: {
    pattern: /^[A-Z0-9a-z._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,64}$/,
    patternMessage: 'Please enter an email address like name@hospital.org.',
  },
  facilityFaxNumber: {
    pattern: /^\+|^[(][2-9]{1}\d{2}[)]\s\d{3}-\d{4}|\s\d{5}$/,
    patternMessage: 'Please enter ten digits; the area code begins with 2 to 9.',
  },
};

/** Where the agency has the place typed instead of looked up. */
export function typedPlaces() {
  const permissions = inject(PermissionsService);
  return () => ({
    city: permissions.hasOrganizationProfilePermission(section, 'REF_VIEW_CITY_TEXT'),
    zip: permissions.hasOrganizationProfilePermission(section, 'REF_VIEW_ZIP_TEXT'),
  });
}

/** Which fields are shown and needed; a new reference begins with where it comes from. */
export function referenceRules(
  path: SchemaPathTree<ReferenceAnswers>,
  storedDocument: Signal<string | null>,
): void {
  requireAnswer(path.source);
  requireAnswer(path.firstName);
  requireAnswer(path.lastName);
  for (const [name, key] of Object.entries(keys) as [keyof typeof keys, 'FHN'][]) {
    const isNeeded = ({ valueOf }: FieldContext<unknown>) =>
      name !== 'toDate' || !valueOf(path.presentlyEmployed);
    setProfileFormPermissions<unknown>(path[name], (field) => ({
      section,
      viewKey: `REF_VIEW_${key}`,
      ...(isNeeded(field) && { requiredKey: `REF_REQ_${key}` }),
      ...patterns[name],
    }));
  }
  // One fact, one field.
  const isTyped = typedPlaces();
  hidden(path.city, { when: () => isTyped().city });
  hidden(path.zipcode, { when: () => isTyped().zip });
  setProfileFormPermissions(path.zipcode, ({ valueOf }) => ({
    section,
    viewKey: 'REF_VIEW_ZIP',
    // A stored place is known by its id, also when its zip can't be looked up.
    ...(valueOf(path.zipCodeId) === null && { requiredKey: 'REF_REQ_ZIP' }),
  }));
  // Another city, abroad, has its zips below it.
  requireAnswer(path.zipcode, {
    when: ({ valueOf, stateOf }) => stateOf(path.city).dirty() && isAnswer(valueOf(path.city)),
  });
  // Where the agency doesn't ask who is a current employer, a last day is what ends it.
  disabled(path.toDate, {
    when: ({ stateOf, valueOf }) =>
      valueOf(path.presentlyEmployed) && !stateOf(path.presentlyEmployed).hidden(),
  });
  setProfileFormPermissions(path.document, () => ({
    section,
    viewKey: 'REF_VIEW_FILE',
    ...(storedDocument() === null && { requiredKey: 'REF_REQ_FILE' }),
  }));

  const others = ['firstName', 'lastName', 'zipcode', 'document', ...Object.keys(keys)];
  for (const name of others as (keyof ReferenceAnswers)[]) {
    disabled(path[name] as SchemaPath<unknown>, {
      when: ({ valueOf }) => valueOf(path.source) === null && 'Choose a source first',
    });
  }
}
