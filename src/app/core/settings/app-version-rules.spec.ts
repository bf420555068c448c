/*
 * Checks that versions compare number by number, that a patch number doesn't count, and that an
 * unknown newest version makes nothing old.
 */
import { isOlder } from './app-version-rules';

describe('isOlder', () => {
  it.each([
    ['3.2.1', '3.3', true],
    ['3.2.1', '3.2.5', false],
    ['3.9', '3.10', true],
    ['3.10', '3.9', false],
    ['3.10', 3.9, false],
    ['2.8', 3, true],
    ['4.0', '3.12', false],
    ['3.2', '', false],
    ['3.2', undefined, false],
  ])('takes %s against %s as %s', (installed, newest, older) => {
    expect(isOlder(installed, newest)).toBe(older);
  });
});
