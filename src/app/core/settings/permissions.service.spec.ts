import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { PermissionsService } from './permissions.service';

const store = (key: string, record: object) => localStorage.setItem(key, JSON.stringify(record));

describe(PermissionsService.name, () => {
  beforeEach(() => localStorage.clear());

  it.each([
    { fetched: [], candidate: undefined, granted: false },
    { fetched: [], candidate: ['TOP_CHOICE'], granted: true },
    { fetched: ['MOBILE_PAY_STUBS'], candidate: ['TOP_CHOICE'], granted: false },
    { fetched: ['TOP_CHOICE'], candidate: [], granted: true },
  ])('with $fetched fetched and $candidate of the candidate grants: $granted', (row) => {
    if (row.candidate) store('userInfo', { mobilePermissions: row.candidate });
    const permissions = TestBed.inject(PermissionsService);
    permissions.setPermissions(row.fetched);
    expect(permissions.hasPermission('TOP_CHOICE')).toBe(row.granted);
  });

  it.each([
    { keys: [], shown: false, required: false, errors: ['pattern'] },
    { keys: ['VIEW'], shown: true, required: false, errors: ['pattern'] },
    { keys: ['VIEW', 'REQ'], shown: true, required: true, errors: ['pattern', 'required'] },
  ])('shows and requires a field as the agency grants it: $keys', (row) => {
    store('userInfo', { permissions: { EDUCATION: row.keys } });
    const permissions = TestBed.inject(PermissionsService);
    const field = { section: 'EDUCATION', viewKey: 'VIEW', requiredKey: 'REQ', pattern: /^\d+$/ };
    const control = permissions.setProfileFormPermissions(new FormControl(''), field);
    const errors = ['', 'x'].flatMap((value) => {
      control.setValue(value);
      return Object.keys(control.errors ?? {});
    });
    expect([control.visible, control.isRequired]).toEqual([row.shown, row.required]);
    expect(errors.sort()).toEqual(row.errors);
  });
});
