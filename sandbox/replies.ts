/** The reply of a call that stores something and has nothing to tell: a word, which is no JSON. */
export const done = (): Response => new Response('Success');

const forms = [null, undefined, {}];
let turns = 0;

/** Where nothing is stored, the platform answers with nothing, and has several ways to write it. */
export const nothing = (): unknown => forms[turns++ % forms.length];

/** A list, or nothing where it would be empty. */
export const listOrNothing = (rows: readonly unknown[]): unknown =>
  rows.length > 0 ? rows : nothing();
