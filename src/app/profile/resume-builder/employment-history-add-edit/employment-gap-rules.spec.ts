import { gapBetween } from './employment-gap-rules';

describe('The gap before an employment', () => {
  // West of Greenwich a first of the month that is read as UTC falls into the month before.
  beforeEach(() => void vi.stubEnv('TZ', 'America/Los_Angeles'));
  afterEach(() => void vi.unstubAllEnvs());

  it.each([
    ['2026-01-31', '2026-04-01', true],
    ['2026-01-01', '2026-04-30', true],
    ['2025-11-30', '2026-02-01', true],
    ['2026-01-01', '2026-03-31', false],
    ['2025-12-31', '2026-02-28', false],
    ['2026-01-05', '2026-01-20', false],
    ['2026-05-01', '2026-01-20', false],
    [null, '2026-04-01', false],
    ['soon', '2026-04-01', false],
    ['2026-01-31', null, false],
  ])('from %s to %s needs a reason: %s', (lastDay, firstDay, isAsked) => {
    expect(new Date(2026, 0, 5).getTimezoneOffset()).toBe(480);
    const gap = isAsked ? { from: lastDay, to: firstDay } : undefined;
    expect(gapBetween(lastDay, firstDay)).toEqual(gap);
  });
});
