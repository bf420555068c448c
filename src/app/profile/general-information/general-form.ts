import { computed, inject, type Signal } from '@angular/core';
import { readonly, type SchemaPath, type SchemaPathTree, validate } from '@angular/forms/signals';
import { accountEmailRules } from '@app/account/email-rules';
import { isAnswered, requireAnswer } from '@app/core/forms/form-rules';
import { type AddressLists, isAbroad } from '@app/core/profile/place-rules';
import {
  type ProfileFieldRule,
  setProfileFormPermissions,
} from '@app/core/profile/profile-form-permissions';
import { SessionStore } from '@app/core/session/session-store';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { birthdayRule } from '../typed-values';
import type { ContactInfo, GeneralInfo } from './general-info';

const section = 'PERSONAL_INFORMATION';

/** The fields by what the agency's keys for them end in. */
const keys = {
  computerChartingIds: 'COMP_CHARTING',
  skillIds: 'SKILLS',
  yearOfExpPrimaryProf: 'PRI_EXP',
  desiredArea: 'DES_TR_AREA',
  employmentPrefStateIds: 'STATE_PREF',
  employmentPrefCities: 'SRCH_CITY',
  availableFrom: 'DT_AVL',
  shiftIds: 'SHIFT_PREF',
  equipmentInstrumentIds: 'EQU_INST',
} as const satisfies Partial<Record<keyof GeneralInfo, string>>;

const contactKeys = {
  firstName: 'FRST_NM',
  middleName: 'MIDDLE_NM',
  lastName: 'FRST_LN',
  email: 'EMAIL',
  phone: 'PHONE',
  dob: 'DOB',
  bestTimeToContact: 'BTTC',
  contactMethod: 'PCM',
  ssn: 'SSN',
  address1: 'PA',
  city: 'PC',
  stateId: 'PS',
  countryId: 'PRMADDCNTRY',
  emergencyContactName: 'EMR_CN',
  relationToEmergencyContact: 'EMR_RELN_CNT',
  emergencyPhoneNumber: 'EMR_CPN',
  emergencyEmail: 'EMR_CEMAIL',
  emergencyContactaddress: 'EMR_ADD',
  emergencyContactStateId: 'EMR_STATE',
  emergencyContactAddressCity: 'EMR_CITY',
} as const satisfies Partial<Record<keyof ContactInfo, string>>;

type Key = (typeof keys)[keyof typeof keys] | (typeof contactKeys)[keyof typeof contactKeys];

const ruleOf = (key: Key): ProfileFieldRule => ({
  section,
  viewKey: `PERSONAL_INFO_VIEW_${key}`,
  requiredKey: `PERSONAL_INFO_REQ_${key}`,
});

interface Facts {
  readonly lists: Signal<AddressLists | undefined>;
  /** An e-mail address that somebody else signs in with. */
  readonly takenEmail: Signal<string | undefined>;
  /** What was said of the last one typed: emptied by that, the field would be saved without any. */
  readonly wrongBirthday: Signal<string | undefined>;
}

/** Which fields are shown and needed, and what fits in them. */
export function generalInfoRules(path: SchemaPathTree<GeneralInfo>, facts: Facts): void {
  const contact = path.candidateContactDetails;
  requireAnswer(path.offeringId);
  requireAnswer(path.professionIds);
  requireAnswer(path.specialtyIds);
  requireAnswer(path.primarySpecialtyId);

  for (const [name, key] of Object.entries(keys) as [keyof typeof keys, Key][]) {
    setProfileFormPermissions<unknown>(path[name], ruleOf(key));
  }
  for (const [name, key] of Object.entries(contactKeys) as [keyof typeof contactKeys, Key][]) {
    setProfileFormPermissions<unknown>(contact[name], ruleOf(key));
  }
  setProfileFormPermissions(path.interTravel, {
    section,
    viewKey: 'PERSONAL_INFO_VIEW_INTER_TRAVEL',
  });
  setProfileFormPermissions(contact.emergencyContactCountryId, {
    section,
    viewKey: 'PERSONAL_INFO_VIEW_EMR_STATE',
  });
  // Where the agency has set job types up for a candidate, no key decides.
  if (inject(SessionStore).getUserInfo().jobTypeConfigured) requireAnswer(path.employmentTypeIds);
  else {
    setProfileFormPermissions(path.employmentTypeIds, {
      section,
      viewKey: 'PERSONAL_INFO_VIEW_EMP_TYPE',
      requiredKey: 'PERSONAL_INFO_REQ_EMP_TYPE',
    });
  }
  // It follows from the first month of work.
  readonly(path.yearOfExpPrimaryProf);

  zipRules(facts, {
    zip: contact.zipcode,
    city: contact.city,
    stateId: contact.stateId,
    countryId: contact.countryId,
    keys: ['PC', 'PZD'],
  });
  zipRules(facts, {
    zip: contact.emergencyContactAddressZipCode,
    city: contact.emergencyContactAddressCity,
    stateId: contact.emergencyContactStateId,
    countryId: contact.emergencyContactCountryId,
    keys: ['EMR_CITY', 'EMR_ZIP'],
  });

  birthdayRule(contact.dob);
  validate(contact.dob, ({ value }) => {
    const message = facts.wrongBirthday();
    return message && !value() ? { kind: 'retype', message } : undefined;
  });
  accountEmailRules(contact.email);
  validate(contact.email, ({ value }) =>
    value() && value() === facts.takenEmail()
      ? { kind: 'taken', message: 'Username/Email already exists' }
      : undefined,
  );
}

interface AddressPath {
  readonly zip: SchemaPath<string | null>;
  readonly city: SchemaPath<string | null>;
  readonly stateId: SchemaPath<number | null>;
  readonly countryId: SchemaPath<number | null>;
  /** Of the city and of the zip. */
  readonly keys: readonly ['PC', 'PZD'] | readonly ['EMR_CITY', 'EMR_ZIP'];
}

/** Abroad a city has its zips below it: they are shown together, and a new city needs a zip. */
function zipRules({ lists }: Facts, path: AddressPath): void {
  const [cityKey, zipKey] = path.keys;
  setProfileFormPermissions(path.zip, ({ valueOf }) => {
    const known = lists();
    const address = { stateId: valueOf(path.stateId), countryId: valueOf(path.countryId) };
    const isElsewhere = known !== undefined && isAbroad(address, known);
    return {
      section,
      viewKey: `PERSONAL_INFO_VIEW_${isElsewhere ? cityKey : zipKey}`,
      requiredKey: `PERSONAL_INFO_REQ_${zipKey}`,
    };
  });
  requireAnswer(path.zip, {
    when: ({ valueOf, stateOf }) => stateOf(path.city).dirty() && isAnswered(valueOf(path.city)),
  });
}

/** What the agency shows beside the fields of the record. */
export function extraPermissions() {
  const permissions = inject(PermissionsService);
  const granted = (key: string) =>
    computed(() => permissions.hasOrganizationProfilePermission(section, key));
  return {
    hasCompactRegions: granted('PERSONAL_INFO_VIEW_CMPT_REG'),
    hasRadius: granted('PERSONAL_INFO_VIEW_RDS_PREF'),
    needsRadius: granted('PERSONAL_INFO_RDS_PREF'),
  };
}
