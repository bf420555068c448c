const isPlace = (letter: string): boolean => letter === '0' || letter === '9';
const placesOf = (mask: string): number => mask.replace(/[^09]/g, '').length;

/**
 * Lays the digits of a text into a mask such as "(000) 000-0000", where each 0 or 9 takes one digit.
 * Punctuation is added once a digit follows it, so that deleting never gets stuck on it.
 */
export function fitToMask(text: string, mask: string): string {
  const digits = digitsFor(text, mask);
  let fitted = '';
  let used = 0;
  for (const letter of mask) {
    if (used === digits.length) break;
    fitted += isPlace(letter) ? digits.charAt(used++) : letter;
  }
  return fitted;
}

/** A stored text in the form of the mask; one that has no place in it (a number from abroad) stays as it is. */
export function showInMask(text: string, mask: string): string {
  return digitsFor(text, mask).length > placesOf(mask) ? text : fitToMask(text, mask);
}

/** A number with punctuation is whole or wrong; a plain row of digits may be shorter. */
export function fillsMask(text: string, mask: string): boolean {
  return /^[09]*$/.test(mask) || fitToMask(text, mask).length === mask.length;
}

/** Where the caret stands after so many digits, however much punctuation has come in between. */
export function placeAfterDigit(text: string, digits: number): number {
  let place = 0;
  for (let left = digits; left > 0 && place < text.length; place++) {
    if (/\d/.test(text.charAt(place))) left--;
  }
  return place;
}

function digitsFor(text: string, mask: string): string {
  // A stored day, "1990-05-31", in the order in which it is typed.
  const typed = mask === '00/00/0000' ? text.replace(/^(\d{4})-(\d\d)-(\d\d).*/, '$2$3$1') : text;
  const digits = typed.replace(/\D/g, '');
  // Phones fill in their own number with the country's 1 before it, which is no part of ten digits.
  const isPhone = placesOf(mask) === 10;
  const hasCountry = /^\s*\+1/.test(text) || (digits.length > 10 && digits.startsWith('1'));
  return isPhone && hasCountry ? digits.slice(1) : digits;
}
