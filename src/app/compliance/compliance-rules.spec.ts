import type { ComplianceItem } from './compliance-list';
import {
  canUpload,
  checkDateIsPast,
  expiryLabel,
  filterSections,
  offeredFilters,
  sectionsOf,
  toCard,
} from './compliance-rules';

const today = new Date(2026, 2, 7, 23, 30);

it.each([
  ['2026-03-06', true, true, 'Expired', 'Expired On'],
  ['2026-03-07', false, true, 'Expiring On', 'Expired On'],
  ['2026-03-08T00:00:00.000Z', false, false, 'Expiring On', 'Expiring On'],
  [null, false, false, 'Expiring On', 'Expiring On'],
])('a document that expires on %s', (expiryDate, isBefore, isReached, expired, open) => {
  const item = { label: 'TB Test', expiring: true, expiryDate };
  expect(checkDateIsPast(expiryDate, 'sameAfter', today)).toBe(isBefore);
  expect(checkDateIsPast(expiryDate, 'after', today)).toBe(isReached);
  expect(expiryLabel(item, 'expired', today)).toBe(expired);
  expect(expiryLabel(item, 'open', today)).toBe(open);
  expect(expiryLabel({ ...item, expiring: false }, 'expired', today)).toBe('Expiration');
});

it.each([
  [{}, true, false],
  [{ expirationDateRequired: true }, true, true],
  // A document that has expired, and one that still holds.
  [{ expiryDate: '2020-01-01' }, false, true],
  [{ expiryDate: '2999-01-01' }, true, true],
])('of %o, a document is taken without a new day: %s', (more, isTaken, asksForDay) => {
  const item = { label: 'BLS', section: 2, ...more };
  expect(canUpload(item, undefined)).toBe(isTaken);
  expect(canUpload(item, '2999-02-01')).toBe(true);
  expect(canUpload({ ...item, disableMobileUpload: true }, '2999-02-01')).toBe(false);
  expect(toCard(item, 'open').showsExpiry).toBe(asksForDay);
});

describe('a compliance file', () => {
  const item = (label: string, more: Partial<ComplianceItem> = {}) => ({
    label,
    section: 2,
    ...more,
  });
  const sections = sectionsOf({
    missing: [
      item('License'),
      item('Exam', { declinedReason: 'Unreadable' }),
      item('Training', { section: 1, declinedReason: '' }),
      item('Handbook', { section: 3 }),
    ],
    pendingReview: [item('Fit test'), item('Riddle', { section: 4 })],
    expiredExpiring: [item('BLS'), item('ACLS', { declinedReason: 'Cut off' })],
    completed: [item('Drug screen'), item('Licence copy')],
  });
  const shown = (...args: [Parameters<typeof filterSections>[1], string]) =>
    filterSections(sections, ...args).flatMap(({ cards }) => cards.map((card) => card.item.label));

  it('shows what has expired, then what is to be done by kind, then what is done', () => {
    expect(sections.map(({ label, cards }) => `${label}: ${cards.length}`)).toEqual([
      'Expired/Expiring: 2',
      'Uploads: 3',
      'Requires Signature: 1',
      'Tasks to Complete: 1',
      'Completed: 2',
    ]);
    expect(offeredFilters(sections)).toEqual(['Missing', 'Declined', 'In Review', 'Completed']);
    expect(offeredFilters(sectionsOf({ completed: [item('BLS')] }))).toEqual(['Completed']);
  });

  it('shows what any of the chosen filters finds, and of that what the text is in', () => {
    expect(shown(new Set(['Missing']), '')).toEqual(['License', 'Handbook', 'Training']);
    expect(shown(new Set(['Missing', 'Declined']), '')).toEqual([
      ...['ACLS', 'License', 'Exam', 'Handbook', 'Training'],
    ]);
    expect(shown(new Set(['In Review']), '')).toEqual(['Fit test']);
    expect(shown(new Set(['Completed']), ' LIC ')).toEqual(['Licence copy']);
    expect(shown(new Set(), 'lic')).toEqual(['License', 'Licence copy']);
    const nameless = sectionsOf({ missing: [{ label: null, section: 2 }] });
    expect(filterSections(nameless, new Set(), 'lic')).toEqual([]);
  });
});
