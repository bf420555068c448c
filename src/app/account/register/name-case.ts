/** "mary-jane O'NEIL" → "Mary-Jane O'neil": each word, and each part of a double name, begins with a capital. */
export function nameCase(text: string): string {
  const words = text
    .split(' ')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');
  // After two hyphens in a row the letter stays small: the first one takes the second with it.
  return words.replace(/(^|[\s-])(\S)/g, (_, before: string, letter: string) => {
    return before + letter.toUpperCase();
  });
}
