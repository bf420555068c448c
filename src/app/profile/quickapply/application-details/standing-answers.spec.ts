import { toAnswers, toForm } from './standing-answers';

const evening = { value: 'EVENING', label: 'Evening' };

it('sends unchanged answers back as they came', () => {
  const known = {
    startDate: '2100-02-01',
    timeToContact: evening,
    timeOffRequests: ['2027-03-01'],
    specialRequests: 'Nights',
  };
  expect(toAnswers(toForm(known), false)).toEqual({ ...known, selectedNoneValue: null });
});

it.each([
  { days: null, isChanged: false, none: null },
  { days: [], isChanged: false, none: true },
  { days: [], isChanged: true, none: true },
  { days: ['2027-03-01'], isChanged: true, none: false },
])('says of $days, changed: $isChanged, that no time off is wanted: $none', (each) => {
  const form = toForm({ timeOffRequests: each.days });
  expect(toAnswers(form, each.isChanged)).toMatchObject({
    timeOffRequests: each.days,
    selectedNoneValue: each.none,
  });
});

it('takes the word "null" of old profiles, and what is no date or choice, for no answer', () => {
  const old = {
    startDate: 'soon',
    timeToContact: { value: 'NOON', label: 'Noon' },
    timeOffRequests: 'null' as unknown as string[],
  };
  expect(toForm(old)).toMatchObject({
    startDate: null,
    timeToContact: null,
    timeOffRequests: null,
  });
});
