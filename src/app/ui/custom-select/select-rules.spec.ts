import {
  chosenLabels,
  isValueChange,
  normalizeValue,
  type SelectMode,
  summary,
  valueAfterTap,
} from './select-rules';

const multi = { mode: 'multi', dataKey: 'value', field: 'label' } as const;
const single = { ...multi, mode: 'single' } as const;
const lookup = { mode: 'lookup', dataKey: 'id', field: 'city' } as const;

const rn = { value: 1, label: 'RN' };
const lpn = { value: 2, label: 'LPN' };
const cna = { value: 3, label: 'CNA' };
const jobs = [rn, lpn, cna];
const dallas = { id: 75201, city: 'Dallas' };
const austin = { id: 78701, city: 'Austin' };

describe('The value of a select field', () => {
  it.each<[SelectMode, unknown, unknown]>([
    ['multi', undefined, []],
    ['multi', '', []],
    ['multi', [2], [2]],
    ['single', undefined, null],
    ['single', 0, null],
    ['single', 'TX', 'TX'],
    ['lookup', '', null],
  ])('in %s mode is, for %o, %o', (mode, written, value) => {
    expect(normalizeValue(written, mode)).toEqual(value);
  });

  it.each([
    ['adds an option in the order of the list', rn, [3], multi, [1, 3]],
    ['takes one away', lpn, [1, 2, 3], multi, [1, 3]],
    ['keeps what the list doesn’t know', lpn, [99, 2], multi, [99]],
    ['replaces the one choice', lpn, 1, single, 2],
    ['withdraws the one choice', rn, 1, single, null],
    ['takes the record of a lookup', austin, dallas, lookup, austin],
    ['withdraws the record of a lookup', dallas, { ...dallas }, lookup, null],
  ])('%s', (_, tapped, value, keys, next) => {
    const options = keys.mode === 'lookup' ? [dallas, austin] : jobs;
    expect(valueAfterTap(tapped, value, { options, isSearching: false }, keys)).toEqual(next);
  });

  it('moves what is the same thing together, but only in a search', () => {
    const icu = { value: 7, label: 'RN-ICU', skill: 'icu' };
    const options = [icu, { value: 8, label: 'LPN-ICU', skill: 'icu' }];
    const keys = { ...multi, dataKey: 'skill' };
    expect(valueAfterTap(icu, [], { options, isSearching: true }, keys)).toEqual([7, 8]);
    expect(valueAfterTap(icu, [], { options, isSearching: false }, keys)).toEqual([7]);
  });

  it.each<[SelectMode, unknown, unknown, boolean]>([
    ['multi', [1, 2], [2, 1], false],
    ['multi', [1, 2], [1, 3], true],
    ['single', 1, 1, false],
    ['single', 1, null, true],
    ['single', null, null, true],
    ['lookup', dallas, dallas, true],
  ])('in %s mode from %o to %o is told as a change: %s', (mode, before, after, isChange) => {
    expect(isValueChange(before, after, mode)).toBe(isChange);
  });

  it('reads as up to three labels, then as their number', () => {
    expect(summary(chosenLabels(jobs, [3, 1, 2, 99], multi))).toBe('RN, LPN, CNA');
    expect(summary(['a', 'b', 'c', 'd'])).toBe('4 Selected');
    expect(chosenLabels(jobs, 2, single)).toEqual(['LPN']);
  });

  it('still reads as the chosen record when a later search lists others', () => {
    expect(chosenLabels([austin], dallas, lookup)).toEqual(['Dallas']);
  });
});
