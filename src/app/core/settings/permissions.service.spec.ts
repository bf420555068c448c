/*
 * Checks which list `hasPermission` asks: the fetched one if it has entries, else that of the
 * stored candidate.
 */
import { TestBed } from '@angular/core/testing';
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
    // In the third row the fetched list holds only MOBILE_PAY_STUBS. It isn't empty, so the
    // candidate's TOP_CHOICE is not looked at: the lists are never merged.
    permissions.setPermissions(row.fetched);
    expect(permissions.hasPermission('TOP_CHOICE')).toBe(row.granted);
  });
});
