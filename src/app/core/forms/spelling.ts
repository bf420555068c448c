// How names are written under a document, while they are typed.

export const capitals = (text: string): string => text.toLocaleUpperCase('en-US');

export const beginWithCapital = (text: string): string =>
  capitals(text.slice(0, 1)) + text.slice(1);

/** A phone's keyboard still works on the word: it would write a text that is changed meanwhile a second time. */
export const isComposing = (event?: Event): boolean =>
  event instanceof InputEvent && event.isComposing;
