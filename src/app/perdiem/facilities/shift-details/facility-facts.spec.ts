import { availableShifts, checkActiveSegment, facilityFacts, segmentsOf } from './facility-facts';

describe('what a facility tells', () => {
  const unit = { unit: ' 4 North , 5 North' };
  const clinic = { offeringId: 'NURSING' };
  const office = { offeringId: 'NONCLINICAL' };

  it.each([
    { who: clinic, details: unit, isShiftHidden: false, shown: 'Shifts, Unit, Facility', first: 0 },
    { who: clinic, details: unit, isShiftHidden: true, shown: 'Unit, Facility', first: 0 },
    { who: clinic, details: {}, isShiftHidden: true, shown: 'Facility', first: 0 },
    // A unit is nothing that an office has, but a description of its department is.
    { who: office, details: unit, isShiftHidden: false, shown: 'Shifts, Organization', first: 0 },
    {
      who: office,
      details: { unitDescription: 'Ten people' },
      isShiftHidden: true,
      shown: 'Department, Organization',
      first: 1,
    },
  ])('is $shown', ({ who: facility, details, isShiftHidden, shown, first }) => {
    const choice = { facility, details, isShiftHidden };
    const segments = segmentsOf(choice);
    expect(segments.map(({ label }) => label).join(', ')).toBe(shown);
    expect(checkActiveSegment(choice)).toBe(segments[first]?.value);
  });

  it('names the cancellation policy only among other facts', () => {
    const policy = { candidateCancellationHours: 8, candidateCancellationHoursAvailable: true };
    expect(facilityFacts(policy)).toEqual([]);
    expect(facilityFacts({ ...policy, facilityBeds: 220 })).toHaveLength(2);
  });

  it('names the kinds of shift in their order, whatever form their ids have', () => {
    const availableShiftTypes = ['4', 2, '1', '9', '3'];
    expect(availableShifts({ availableShiftTypes })).toEqual([
      'Days',
      'Nights',
      'Mids',
      'Weekends',
    ]);
  });
});
