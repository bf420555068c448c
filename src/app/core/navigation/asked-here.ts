// What a tap opens can take a while to come. Who has gone back or chosen another tab meanwhile wants it no more,
// until the next tap, or until something leads on by itself.

let isWanted = true;

export const isStillWanted = (): boolean => isWanted;

/** Somebody leaves the page from which it was asked. */
export function leaveWhatWasAsked(): void {
  isWanted = false;
}

/** A tap, a followed notification, or a page that goes on with what was begun there. */
export function askAnew(): void {
  isWanted = true;
}
