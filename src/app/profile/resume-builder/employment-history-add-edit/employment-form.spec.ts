import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import type { SelectOption } from '@app/core/select-option';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { FIELDS } from './employment-fields';
import {
  changeKind,
  type EmploymentInfo,
  employmentRules,
  NO_EMPLOYMENT,
  toRecord,
} from './employment-form';
import { firstKind, offeredKinds } from './employment-kinds';

const positionTypes: SelectOption[] = [
  { value: 1, label: 'Staff' },
  { value: 2, label: 'Per Diem' },
];

/** Everything is shown but what is named, and only that is needed which is. */
function formOf(
  info: Partial<EmploymentInfo>,
  { hidden = [], needed = [] }: { hidden?: string[]; needed?: string[] } = {},
) {
  const hasOrganizationProfilePermission = (_: string, key: string) =>
    key.includes('_REQ_') ? needed.includes(key) : !hidden.includes(key);
  TestBed.configureTestingModule({
    providers: [{ provide: PermissionsService, useValue: { hasOrganizationProfilePermission } }],
  });
  const facts = { lists: signal({ positionTypes }), refusedPeriod: signal(undefined) };
  return TestBed.runInInjectionContext(() =>
    form(signal({ ...NO_EMPLOYMENT, ...info }), (path) => employmentRules(path, facts)),
  );
}

const days = { employedFromDate: '2024-01-01', employedToDate: '2025-01-01' };
const job = { ...days, professionId: 1, specialtyIds: [11] };

const everyKind = ['employedFromDate', 'employedToDate', 'presentlyEmployed'];
const everyJob = [
  ...['hospitalName', 'formerClientName', ...everyKind],
  ...['managerFirstName', 'managerLastName', 'managerPhone', 'contactAsReference'],
  'responsibilities',
];

describe('The form of an employment', () => {
  it.each([
    ['NON_CLINICAL', [...everyJob, 'title', 'reasonForLeaving']],
    ['GAP', [...everyKind, 'gapReasonId', 'gapReasonExplanation']],
    [
      'CLINICAL',
      FIELDS.map(({ name }) => name).filter(
        (name) =>
          !['title', 'reasonForLeaving', 'gapReasonId', 'gapReasonExplanation'].includes(name) &&
          name !== 'shiftsPerMonth',
      ),
    ],
  ] as const)('shows for %s what belongs to it', (employmentHistoryType, names) => {
    const fields = formOf({ employmentHistoryType });
    const shown = FIELDS.map(({ name }) => name).filter((name) => !fields[name]().hidden());
    expect(new Set(shown)).toEqual(new Set(names));
  });

  it.each<[string, Partial<EmploymentInfo>, string[], string[]]>([
    ['a healthcare job with its fixed answers', job, [], []],
    ['one without a unit', { ...job, specialtyIds: [] }, [], ['specialtyIds']],
    ['a current one', { ...job, presentlyEmployed: true, employedToDate: null }, [], []],
    ['an ended one without its last day', { ...job, employedToDate: null }, [], ['employedToDate']],
    [
      'shifts per month of a per-diem position',
      { ...job, positionTypeId: 2 },
      ['HE_WORKHISTORY_REQ_SPM'],
      ['shiftsPerMonth'],
    ],
    ['those of another one', { ...job, positionTypeId: 1 }, ['HE_WORKHISTORY_REQ_SPM'], []],
    [
      'an agency that has to be named, before there is a position',
      job,
      ['HE_WORKHISTORY_REQ_AN'],
      ['positionTypeId'],
    ],
    [
      'what only other kinds need',
      job,
      ['PE_WORKHISTORY_REQ_TITLE', 'GE_WORKHISTORY_REQ_CITY'],
      [],
    ],
    ['a box that need not be ticked', job, ['HE_WORKHISTORY_REQ_CN'], []],
    ['a city at home', job, ['HE_WORKHISTORY_REQ_CITY'], ['place.city']],
    [
      'abroad only the country',
      { ...job, place: { ...NO_EMPLOYMENT.place, international: true } },
      ['HE_WORKHISTORY_REQ_COUNTRY', 'HE_WORKHISTORY_REQ_STATE', 'HE_WORKHISTORY_REQ_CITY'],
      ['place.country'],
    ],
  ])('asks rightly for %s', (_, info, needed, missing) => {
    const faults = formOf(info, {
      needed,
      hidden: ['HE_WORKHISTORY_VIEW_CITY_TEXT'],
    })().errorSummary();
    const names = faults.map(({ fieldTree }) =>
      fieldTree()
        .name()
        .replace(/^.*form\d+\./, ''),
    );
    expect(names).toEqual(missing);
  });
});

it('keeps of another kind of entry what both have and the agency shows', () => {
  const place = { ...NO_EMPLOYMENT.place, countryId: 1, stateId: 44, city: 'Austin' };
  const nurse: EmploymentInfo = {
    ...NO_EMPLOYMENT,
    ...job,
    ...{ id: 7, hospitalName: 'Lakeside', managerLastName: 'Whitlock', chargeNurse: true, place },
  };
  const isGranted = (key: string) =>
    !['PE_WORKHISTORY_VIEW_MLN', 'PE_WORKHISTORY_VIEW_CITY'].includes(key);
  const reviewer = changeKind(nurse, 'NON_CLINICAL', isGranted);
  expect(reviewer).toEqual({
    ...NO_EMPLOYMENT,
    ...{ ...days, id: 7, employmentHistoryType: 'NON_CLINICAL', hospitalName: 'Lakeside' },
    place: { ...place, city: null },
  });
  expect(changeKind(reviewer, 'CLINICAL', () => true).professionId).toBeNull();
});

it('takes the last day of a current job where the agency does not ask whether it is one', () => {
  const current = { ...job, presentlyEmployed: true, employedToDate: null };
  const fields = formOf(current, { hidden: ['HE_WORKHISTORY_VIEW_CE'] });
  expect([fields.employedToDate().disabled(), fields().valid()]).toEqual([false, true]);
  fields.employedToDate().value.set('2026-11-30');
  expect(toRecord(fields().value(), { city: null, cityText: null })).toMatchObject({
    presentlyEmployed: false,
    employedToDate: '2026-11-30',
  });
});

it('sends a current job without a last day, and a place abroad as it was typed', () => {
  const place = { ...NO_EMPLOYMENT.place, international: true, countryId: 1, country: 'Peru' };
  const record = toRecord(
    { ...NO_EMPLOYMENT, ...job, presentlyEmployed: true, employedToDate: null, place },
    { city: 'Lima', cityText: null },
  );
  expect(record).toMatchObject({
    ...{ employedFromDate: '2024-01-01', employedToDate: null, floatedUnits: [] },
    ...{ countryId: null, stateId: null, country: 'Peru', stateName: null, cityName: 'Lima' },
  });
});

it.each([
  [undefined, 'CLINICAL', 3],
  [{ defaultSection: 'GAP_OF_EMPLOYMENT' }, 'GAP', 3],
  [
    { defaultSection: 'PROFESSIONAL_EMPLOYMENT', sectionsToHide: ['PROFESSIONAL_EMPLOYMENT'] },
    'NON_CLINICAL',
    2,
  ],
])('begins with the configuration %o as %s, and offers %i kinds', (configuration, type, count) => {
  expect(firstKind(configuration)).toBe(type);
  expect(offeredKinds(configuration)).toHaveLength(count);
});
