import { distance, fromPixels, spreadOffsets, toPixels } from './spread-rules';

it.each([2, 7, 8, 30])('keeps %i spread markers a thumb apart', (count) => {
  const offsets = spreadOffsets(count);
  const gaps = offsets.flatMap((a, index) => offsets.slice(index + 1).map((b) => distance(a, b)));
  expect(offsets).toHaveLength(count);
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(43.9);
});

it('finds the place of a point on the map again', () => {
  const austin = { lat: 30.2672, lng: -97.7431 };
  // The tile that holds Austin at zoom 10 is 233 / 421.
  const { x, y } = toPixels(austin, 10);
  expect([Math.floor(x / 256), Math.floor(y / 256)]).toEqual([233, 421]);
  const back = fromPixels({ x, y }, 10);
  expect(back.lat).toBeCloseTo(austin.lat, 6);
  expect(back.lng).toBeCloseTo(austin.lng, 6);
});
