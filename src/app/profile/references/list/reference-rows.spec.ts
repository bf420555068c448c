import { referenceLines } from './reference-rows';

it('A row names the title as the agency keeps it, and whether the reference may be called', () => {
  const record = {
    title: 'Manager of nights',
    referenceTitle: 'Nurse Manager',
    referencePhone: '5550100231',
    canWeContact: false,
    lastModifiedDate: '2026-03-31T12:00:00Z',
  };
  expect(referenceLines(record, true)).toEqual([
    'Manager of nights',
    '(555) 010-0231',
    'Contact: No',
    'Updated: 03/2026',
  ]);
  expect(referenceLines(record, false)[0]).toBe('Nurse Manager');
  expect(referenceLines({ canWeContact: null }, true)).toEqual([]);
});
