import { searchPlaces, toForm, toRecord } from './personal-record';

const states = [
  { label: 'Texas', value: 44, code: 'TX' },
  { label: 'Ohio', value: 36, code: 'OH' },
];

it('takes the state by its name, and has one that is not listed chosen again', () => {
  expect(toForm({ state: 'Ohio', stateId: 44 }, states).stateId).toBe(36);
  expect(toForm({ state: 'OHIO', stateId: 36 }, states).stateId).toBeNull();
  expect(toRecord(toForm({ state: 'Ohio' }, states), states)).toMatchObject({
    state: 'Ohio',
    stateId: 36,
  });
});

it('finds places by the beginning of their city or zip, first those of the field’s own', () => {
  const rows = Array.from({ length: 400 }, (_, index) => ({
    city: index < 2 ? 'Katy' : 'Austin',
    zip: String(78000 + index),
    zipcodeDataId: index,
  }));
  const fresh = searchPlaces(rows, { city: null, zip: null }, 'city');
  expect(fresh.first).toHaveLength(300);
  expect(fresh.find(' kAT ').map(({ label }) => label)).toEqual(['Katy-78000', 'Katy-78001']);
  expect(fresh.find('7839')).toHaveLength(10);

  const held = { city: 'Katy', zip: '78001' };
  expect(searchPlaces(rows, held, 'city').first).toHaveLength(2);
  expect(searchPlaces(rows, held, 'zip').first).toMatchObject([held]);
});
