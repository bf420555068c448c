const isPlace = (letter: string): boolean => letter === '0' || letter === '9';

/**
 * Lays the digits of a text into a mask such as "(000) 000-0000", where each 0 or 9 takes one digit.
 * Punctuation is added once a digit follows it, so that deleting never gets stuck on it.
 * Phones fill in their own number with the country's "+1" before it: that is no part of the mask.
 */
export function fitToMask(text: string, mask: string): string {
  const digits = text.replace(/^\s*\+1/, '').replace(/\D/g, '');
  let fitted = '';
  let used = 0;
  for (const letter of mask) {
    if (used === digits.length) break;
    fitted += isPlace(letter) ? digits.charAt(used++) : letter;
  }
  return fitted;
}

/** A number with punctuation is whole or wrong; a plain row of digits may be shorter. */
export function fillsMask(text: string, mask: string): boolean {
  return /^[09]*$/.test(mask) || fitToMask(text, mask).length === mask.length;
}
