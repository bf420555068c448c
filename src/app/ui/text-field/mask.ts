/** What a letter of a mask takes, by that letter. */
export type MaskClasses = Readonly<Partial<Record<string, RegExp>>>;

/** For masks that take more than digits, such as "(999) 999-9999 a99999". A backslash makes the next letter plain. */
export const MASK_CLASSES: MaskClasses = {
  '9': /[0-9]/,
  a: /[a-z]/,
  A: /[A-Z]/,
  x: /[a-zA-Z]/,
  '*': /[a-zA-Z0-9]/,
  '~': /[-+]/,
};

const DAY = '00/00/0000';

const isPlace = (letter: string): boolean => letter === '0' || letter === '9';
const placesOf = (mask: string): number => mask.replace(/[^09]/g, '').length;
/** How long a text is that fills a mask of classes; only a doubled backslash is written. */
const lengthOf = (mask: string): number => mask.replace(/\\(?!\\)/g, '').length;

/** Ten digits, and perhaps an extension. */
export const isPhone = (mask: string): boolean =>
  /^\D*[09]{3}\D+[09]{3}\D+[09]{4}(?![09])/.test(mask);

/**
 * What is dialled before the code of another country, in most of the world and here. With fewer digits behind it, it
 * is the 011 of Delhi or Turin, or "(800) …" whose first digit is being mended.
 */
const EXIT_CODE = /^[\s(]*(00|011)\s*(?=(\D*\d){9})/;

/**
 * A phone number of another country, whose digits would make a wrong one here. No number here begins with 0: there
 * somebody dials as at home.
 */
export const isFromAbroad = (text: string, mask: string): boolean =>
  isPhone(mask) && /^[\s(]*(0|\+(?![\s(]*1))/.test(text);

/** The shortest numbers of any country have seven digits with its code, the longest fifteen. No code begins with 0. */
const isWholeFromAbroad = (text: string): boolean =>
  /^[\s+\d()./-]*$/.test(text) && /^[1-9]\d{6,14}$/.test(text.replace(/\D/g, ''));

/** A plain row of digits, which may be shorter. */
const isCount = (mask: string): boolean => /^[09]*$/.test(mask);

/**
 * What is typed of a whole number, of so many digits at most. A point ends it and stays: taken away at its own key, it
 * would let "50.00" grow to 5000.
 */
export function typedWhole(text: string, places = Infinity): string {
  const [whole = '', ...rest] = text.replace(/[^\d.]/g, '').split('.');
  return whole.slice(0, places) + (rest.length > 0 ? '.' : '');
}

/** What a text in its mask says: the point that ends a whole number is no part of it. */
export const valueInMask = (text: string, mask: string | undefined): string =>
  mask && isCount(mask) ? text.replace('.', '') : text;

/** None for a mask of digits alone, which takes a number however it is punctuated. */
function classesOf(mask: string, given: MaskClasses | undefined): MaskClasses | undefined {
  return given ?? (/[aAx*~\\]/.test(mask) ? MASK_CLASSES : undefined);
}

/**
 * Lays the digits of a text into a mask such as "(000) 000-0000", where each 0 or 9 takes one digit.
 * Punctuation is added once a digit follows it, so that deleting never gets stuck on it.
 * A phone number from abroad stays as it is typed. It is whole once it begins with "+".
 */
export function fitToMask(typed: string, mask: string, given?: MaskClasses): string {
  // A number copied from the contacts of a phone stands between marks that nobody sees.
  const text = typed.replace(/\p{Cf}/gu, '');
  if (isPhone(mask) && EXIT_CODE.test(text)) {
    return fitToMask(text.replace(EXIT_CODE, '+'), mask, given);
  }
  if (isFromAbroad(text, mask)) return text.replace(/^[\s(]*\+\s*(\d*)\)?/, '+$1');
  const classes = classesOf(mask, given);
  if (classes) return fitToClasses(text, mask, classes);
  if (isCount(mask)) return typedWhole(text, mask.length);
  const digits = digitsFor(text, mask);
  let fitted = '';
  let used = 0;
  for (const letter of mask) {
    if (used === digits.length) break;
    fitted += isPlace(letter) ? digits.charAt(used++) : letter;
  }
  return fitted;
}

/** The same where the caret stands within the text: the slashes around it end no digit that is being mended. */
export const mendInMask: typeof fitToMask = (text, mask, given) =>
  fitToMask(mask === DAY ? text.replaceAll('/', '') : text, mask, given);

/** Letter by letter, up to the first that has no place here. */
function fitToClasses(text: string, mask: string, classes: MaskClasses): string {
  const typed = text.slice(0, lengthOf(mask));
  let fitted = '';
  let used = 0;
  for (let at = 0; at < mask.length && used < typed.length; at++) {
    const letter = mask.charAt(at);
    const next = typed.charAt(used);
    if (letter === '\\') {
      fitted += mask.charAt(++at);
      used++;
    } else if (Object.hasOwn(classes, letter)) {
      if (!classes[letter]?.test(next)) break;
      fitted += next;
      used++;
    } else {
      fitted += letter;
      if (next === letter) used++;
    }
  }
  return fitted;
}

/** A stored text in the form of the mask; what doesn't fit it ("+65 6123 4567", "20-30") stays as it is. */
export function showInMask(text: string, mask: string, given?: MaskClasses): string {
  if (classesOf(mask, given)) return text;
  const isNumber = /^(\+1)?[\d\s()./-]*$/.test(inOrderOf(mask, text));
  const isWhole = digitsFor(text, mask).length === placesOf(mask);
  return isNumber && isWhole && /[^09]/.test(mask) ? fitToMask(text, mask) : text;
}

/** A number with punctuation is whole or wrong; a plain row of digits, or what classes take, may be shorter. */
export function fillsMask(text: string, mask: string, given?: MaskClasses): boolean {
  const fitted = fitToMask(text, mask, given);
  if (isFromAbroad(fitted, mask)) return isWholeFromAbroad(fitted);
  if (classesOf(mask, given)) return true;
  // No area code begins with 0 or 1: these are digits of another country, or one is missing.
  if (isPhone(mask) && /^\D*[01]/.test(fitted)) return false;
  return isCount(mask) || fitted.length === mask.length;
}

/** The text is as long as its mask, whatever stands in it. */
export function matchMask(text: string, mask: string): boolean {
  return text.length >= lengthOf(mask);
}

/** Where the caret stands after so many digits, however much punctuation has come in between. */
export function placeAfterDigit(text: string, digits: number): number {
  let place = 0;
  for (let left = digits; left > 0 && place < text.length; place++) {
    if (/\d/.test(text.charAt(place))) left--;
  }
  return place;
}

/** A stored day, "1990-05-31", in the order in which it is typed. A slash, dash or point ends one digit. */
function inOrderOf(mask: string, text: string): string {
  if (mask !== DAY) return text;
  return text.replace(/^(\d{4})-(\d\d)-(\d\d).*/, '$2$3$1').replace(/\b\d(?=[-./])/g, '0$&');
}

function digitsFor(text: string, mask: string): string {
  const digits = inOrderOf(mask, text).replace(/\D/g, '');
  // Phones fill in their own number with the country's 1 before it, which is no part of ten digits.
  const hasCountry =
    /^[\s(]*\+[\s(]*1/.test(text) || (digits.length > 10 && digits.startsWith('1'));
  return isPhone(mask) && hasCountry ? digits.slice(1) : digits;
}
