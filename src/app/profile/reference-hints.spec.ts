import { referenceHints } from './reference-hints';

it.each([
  [3, 'One supervisor.', 2],
  [3, '  ', 1],
  [0, 'One supervisor.', 0],
  [undefined, 'One supervisor.', 0],
])('For %s references and "%s" there are %i hints', (number, message, count) => {
  const configurations = {
    offeringSpecificReferenceNumber: number ?? null,
    offeringSpecificReferenceMessage: message,
  };
  expect(referenceHints(configurations)).toHaveLength(count);
});
