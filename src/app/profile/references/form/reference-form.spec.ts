import {
  countryNamed,
  faxNumber,
  fromEmployment,
  isOlderThanYear,
  rowOfCity,
  toAnswers,
  toSaveForm,
} from './reference-form';

describe('On an evening west of Greenwich', () => {
  beforeEach(() => void vi.stubEnv('TZ', 'America/Los_Angeles'));
  afterEach(() => void vi.unstubAllEnvs());

  it.each([
    ['2025-06-15', true],
    ['2025-06-16', false],
    ['2025-06-15T00:00:00Z', true],
    ['2027-01-01', false],
    [null, false],
  ])('a reference until %s is older than a year: %s', (toDate, expected) => {
    expect(isOlderThanYear(toDate, new Date(2026, 5, 15, 20))).toBe(expected);
  });
});

it.each([
  ['512', '512'],
  ['(512) 555-0199', '5125550199'],
  ['(512) 555-01991', '5125550199 x1'],
  ['(512) 555-0199 x', '5125550199'],
  ['+1 512-555-0199', '5125550199'],
  ['+63 2 8123 4567', '+63 2 8123 4567'],
])('A fax number typed as "%s" is read as "%s"', (typed, expected) => {
  expect(faxNumber(typed)).toBe(expected);
});

it.each([
  ['philippines ', 3],
  ['Utopia', null],
  [null, null],
])('An employer in “%s” is in the country %s', (name, country) => {
  const countries = [
    { value: 1, label: 'United States' },
    { value: 3, label: 'Philippines' },
  ];
  expect(countryNamed(name, countries)).toBe(country);
});

describe('A reference', () => {
  const place = { countryId: 1, zipcode: '78701' };
  const facts = { typed: { city: false, zip: false }, isNew: false, storedDocument: 'a.pdf' };
  const record = {
    id: 7,
    firstName: 'dana',
    lastName: 'Okafor',
    stateId: 44,
    city: 'Austin',
    zipCodeId: 7003,
    canWeContact: false,
    presentlyEmployed: true,
    fromDate: '2024-02-01T00:00:00Z',
    toDate: '2026-01-01',
    documentName: 'a.pdf',
  };

  it('goes back with its place and its "no", and without a last day while it goes on', () => {
    const answers = toAnswers(record, place);
    expect(answers.source).toBe('PROFESSIONAL_REF_DEFAULT');
    expect(toSaveForm(answers, facts)).toMatchObject({
      firstName: 'Dana',
      countryId: 1,
      stateId: 44,
      city: null,
      cityText: 'Austin',
      zipcodeText: '78701',
      zipCodeId: 7003,
      canWeContact: false,
      presentlyEmployed: true,
      fromDate: '2024-02-01',
      toDate: null,
      deleteDocument: false,
    });
    expect(toSaveForm(answers, facts)).not.toHaveProperty('workedAsCharge');
    const ended = toSaveForm({ ...answers, toDate: '2026-11-30' }, facts);
    expect(ended).not.toHaveProperty('presentlyEmployed');
    expect(toSaveForm(answers, { ...facts, storedDocument: null }).deleteDocument).toBe(true);
  });

  it('has a typed place without an id', () => {
    const answers = { ...toAnswers(record, place), cityText: 'Old Town' };
    const typed = { city: true, zip: true };
    expect(toSaveForm(answers, { ...facts, typed })).toMatchObject({
      city: 'Old Town',
      cityText: 'Old Town',
      zipCodeId: null,
    });
    const unread = toAnswers(record, { countryId: 1 });
    expect(toSaveForm(unread, { ...facts, typed }).zipCodeId).toBe(7003);
  });

  it('takes from an employment what that knows, and empties the rest', () => {
    const rows = [
      { city: 'Houston', zip: '77004', zipcodeDataId: 3 },
      { city: 'Houston', zip: 'Unknown', zipcodeDataId: 4 },
    ];
    const employment = { managerFirstName: 'Grace', cityName: 'Houston', presentlyEmployed: true };
    const row = rowOfCity('Houston', rows);
    expect(fromEmployment(employment, { countryId: 1, stateId: 44, row })).toMatchObject({
      firstName: 'Grace',
      lastName: null,
      city: 'Houston',
      zipcode: 'Unknown',
      zipCodeId: 4,
      toDate: null,
    });
    expect(rowOfCity('Houston', rows.slice(0, 1))?.zip).toBe('77004');
    expect(fromEmployment(employment, { countryId: 1, stateId: 44 }).city).toBe('Houston');
  });
});
