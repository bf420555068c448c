/** Milliseconds and pixels within which two taps are one. */
const TOO_SOON = 650;
const ONE_PLACE = 30;

/** What is tapped in a row: a calendar's arrow, a map to come closer, a text to select a word, a slider to go on. */
const IN_A_ROW = '[data-in-a-row], :read-write, [type="range"]';

/**
 * Quick taps at one place are one: the next would undo the first, or hit what that has brought there. Those of a
 * keyboard or a screen reader always count. To be called before anything else listens to taps.
 */
export function joinQuickTaps(): void {
  let first: { readonly tap: MouseEvent; readonly row: unknown; at: number } | undefined;
  let pressed: MouseEvent | undefined;
  let isSecond = false;

  const join = (event: MouseEvent): void => {
    if (event.type === 'click' && event.detail === 0) return;
    // The finger has scrolled: it comes back for what lies there now.
    if (event.type === 'pointercancel') first = undefined;
    if (event.type === 'pointerdown') [pressed, isSecond] = [event, false];
    const row = rowOf(event);
    // The click on a label leads to another one on its box, which belongs to the same finger.
    if (event.type.endsWith('down') && first && event.timeStamp - first.at < TOO_SOON) {
      isSecond ||= isAtOnePlace(event, first.tap) && (!row || row !== first.row);
    }
    if (isSecond) {
      drop(event);
      // An impatient thumb goes on tapping: all of it is one.
      if (event.type === 'click' && first) first.at = performance.now();
    } else if (event.type === 'click') {
      // A busy phone hears of a tap late, and shows even later what it has done.
      first = { tap: event, row, at: performance.now() };
      if (pressed) hitWhatWasPressed(event, pressed);
      // The next click without a press is the one that a label makes on its box.
      pressed = undefined;
    }
  };
  for (const name of ['pointerdown', 'pointerup', 'pointercancel', 'mousedown', 'click'] as const) {
    addEventListener(name, join, true);
  }
  // Some of Ionic's parts follow the finger itself.
  addEventListener('touchstart', (event) => isSecond && event.stopImmediatePropagation(), true);
}

/**
 * The field that a mouse leaves shows its error, and pushes a button away before that is released: the click falls on
 * what holds both.
 */
function hitWhatWasPressed(click: MouseEvent, pressed: MouseEvent): void {
  const { target } = pressed;
  const holdsIt = target !== click.target && (click.target as Element).contains(target as Element);
  if (!holdsIt || !isAtOnePlace(click, pressed) || !(target instanceof HTMLElement)) return;
  drop(click);
  target.click();
}

function rowOf({ target }: Event): Element | undefined {
  const control = (target as Element).closest(`a, button, ${IN_A_ROW}`);
  return control?.matches(IN_A_ROW) ? control : undefined;
}

function isAtOnePlace(one: MouseEvent, other: MouseEvent): boolean {
  return Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) <= ONE_PLACE;
}

function drop(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}
