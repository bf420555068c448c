// How names are written under a document, while they are typed.

export const capitals = (text: string): string => text.toLocaleUpperCase('en-US');

export const beginWithCapital = (text: string): string =>
  capitals(text.slice(0, 1)) + text.slice(1);
