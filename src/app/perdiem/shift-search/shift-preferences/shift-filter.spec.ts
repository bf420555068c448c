import { withCity } from '@app/search/location-rules';
import {
  asSaved,
  emptyFilter,
  inStates,
  isEmptyFilter,
  type ShiftFilterPreference,
  toShiftAlert,
  withCareer,
  withFacilities,
} from './shift-filter';

const option = (value: string | number) => ({ value, label: String(value) });
const austin = {
  city: 'Austin',
  zip: '78701',
  zipcodeDataId: 7003,
  cityLabel: 'Austin-78701',
  zipLabel: '78701-Austin',
};
const nurse: ShiftFilterPreference = { offerings: [option('NURSING')], professions: [option(1)] };
const inTexas: ShiftFilterPreference = { ...nurse, orgStates: [option(43)] };
const nearAustin: ShiftFilterPreference = { ...withCity(inTexas, austin), radius: '50' };

describe('a filter for per-diem work', () => {
  it('begins anew with another career only', () => {
    expect(withCareer(nearAustin, [option('NURSING')])).toBe(nearAustin);
    expect(withCareer(nearAustin, [option('ALLIED')])).toEqual({
      ...emptyFilter,
      offerings: [option('ALLIED')],
    });
  });

  it.each([
    { states: [43], zipCodeDataId: 7003, radius: '50' },
    { states: [5], zipCodeDataId: null, radius: null },
    { states: [43, 5], zipCodeDataId: null, radius: null },
    { states: [], zipCodeDataId: null, radius: null },
  ])('in the states $states keeps the place $zipCodeDataId', ({ states, ...place }) => {
    expect(inStates(nearAustin, states.map(option))).toMatchObject(place);
  });

  it('is for facilities or for states', () => {
    const chosen = { clients: [option(502)], clientNames: ['Northfield'] };
    const atFacility = withFacilities(nearAustin, chosen);
    expect(atFacility).toMatchObject({ ...chosen, orgStates: [], zipCodeDataId: null });
    expect(inStates(atFacility, [option(43)])).toMatchObject({ clients: [], clientNames: [] });
  });

  it('names the city only where no distance counts from it', () => {
    expect(asSaved(nearAustin, austin).cityName).toBeNull();
    expect(asSaved({ ...nearAustin, radius: null }, austin).cityName).toBe('Austin');
    // The cities of the state may not have been found.
    expect(asSaved({ ...inTexas, cityName: 'Austin' }, undefined).cityName).toBe('Austin');
  });

  it.each([
    { filter: {}, isEmpty: true },
    {
      filter: { offerings: [option('NURSING')], zipCodeDataId: 7003, prnPreference: true },
      isEmpty: true,
    },
    { filter: { shiftDate: '2027-02-01' }, isEmpty: false },
    { filter: { orgStates: [option(43)] }, isEmpty: false },
  ])('$filter is no alert yet: $isEmpty', ({ filter, isEmpty }) => {
    expect(isEmptyFilter(filter)).toBe(isEmpty);
  });

  it('makes an alert without job types, for its day', () => {
    const filter = { ...nearAustin, jobTypes: [], shiftDate: '2027-02-01', prnPreference: true };
    const alert = toShiftAlert(filter, { alertName: 'Near', frequencyId: 2 });
    expect(alert.candidateJobPreferenceDTO).toMatchObject({
      jobTypeIds: [],
      orgStateIds: [43],
      radius: 50,
      shiftDate: '2027-02-01',
    });
  });
});
