import { compactStates, setTicks, sortOptions, toggleAll } from './pick-rules';

it('Options stand by number or character code, those without the field last', () => {
  const options = [{ n: 10 }, {}, { n: 9 }, { n: 10, second: true }];
  expect(sortOptions(options, 'n')).toEqual([{ n: 9 }, { n: 10 }, { n: 10, second: true }, {}]);
  const texts = [{ label: 'ohio' }, { label: 'Utah' }, { label: 'Iowa' }];
  expect(sortOptions(texts, 'label').map((each) => each.label)).toEqual(['Iowa', 'Utah', 'ohio']);
});

it('Ticking the compact states, or all that a search shows, leaves the other ticks alone', () => {
  const texas = { label: 'Texas', compactProfessionId: [1, 2] };
  const ohio = { label: 'Ohio', compactProfessionId: [2] };
  const oregon = { label: 'Oregon' };
  const compact = compactStates([texas, ohio, oregon], [1]);
  expect(compact).toEqual([texas]);
  expect(setTicks(new Set([oregon]), compact, true)).toEqual(new Set([oregon, texas]));
  expect(toggleAll(new Set([oregon, texas]), [texas, ohio])).toEqual(
    new Set([oregon, texas, ohio]),
  );
  expect(toggleAll(new Set([oregon, texas]), [texas])).toEqual(new Set([oregon]));
});
