/** Milliseconds in which a second tap is still meant for what the first one has hit. */
const TOO_SOON = 650;
/** Pixels that two taps of a thumb at one place may lie apart. */
const ONE_PLACE = 30;

const CONTROLS =
  'a, button, input, label, select, textarea, [role="option"], [tabindex="0"], .ion-activatable';
/** What a tap switches, and the next one would switch back. */
const STATES = ['aria-checked', 'aria-expanded', 'aria-pressed', 'aria-selected'];

interface Tap {
  readonly x: number;
  readonly y: number;
  readonly control: Element;
  readonly face: string;
  /** What was there beside it. */
  readonly others: ReadonlySet<Element>;
  /** When the app had it, which on a busy phone is later than the tap. */
  readonly at: number;
}

/** What a finger or a mouse button has come down on, and where. */
interface Press {
  readonly x: number;
  readonly y: number;
  readonly control: HTMLElement;
}

let first: Tap | undefined;
let press: Press | undefined;

/**
 * A tap does what it was meant for, though the page has moved.
 *
 * - People tap twice. The second tap is dropped when it would do something else than the first: what has appeared,
 *   moved up or come to light there was not meant.
 * - What the finger came down on is hit, even if it has moved away before the finger is up: a field that is left shows
 *   its error, and pushes down what is below.
 *
 * To be called before anything else listens to taps.
 */
export function aimTaps(): void {
  addEventListener('pointerdown', notePress, true);
  // The first of the two would move the focus, and open the keyboard.
  for (const name of ['mousedown', 'click'] as const) addEventListener(name, judge, true);
}

function notePress({ clientX: x, clientY: y, target }: PointerEvent): void {
  const control = target instanceof Element && target.closest<HTMLElement>(CONTROLS);
  press = control ? { x, y, control } : undefined;
}

function judge(event: MouseEvent): void {
  // Those of a keyboard, a screen reader or the app itself always count.
  if (event.detail === 0 || !(event.target instanceof Element)) return;
  const control = controlOf(event.target);
  if (isStray(event, control)) {
    drop(event);
    return;
  }
  if (event.type !== 'click') return;
  const missed = missedBy(event, event.target);
  note(event, missed ?? control);
  if (!missed) return;
  drop(event);
  missed.click();
}

function drop(event: MouseEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** What has moved away from under the finger. */
function missedBy({ clientX, clientY }: MouseEvent, target: Element): HTMLElement | undefined {
  const pressed = press;
  // Not every tap has one: some come from a program.
  press = undefined;
  if (!pressed || pressed.control.contains(target)) return undefined;
  const { x, y, control } = pressed;
  // Who moves the finger away has thought better of it.
  if (Math.hypot(clientX - x, clientY - y) > ONE_PLACE) return undefined;
  const { left, right, top, bottom } = control.getBoundingClientRect();
  const isGone = left === right;
  const isThere = left <= x && x <= right && top <= y && y <= bottom;
  return isGone || isThere ? undefined : control;
}

function note({ clientX, clientY }: MouseEvent, control: Element): void {
  first = {
    x: clientX,
    y: clientY,
    control,
    face: faceOf(control),
    others: new Set(document.getElementsByTagName(control.localName)),
    at: performance.now(),
  };
}

function isStray({ clientX, clientY, timeStamp }: MouseEvent, control: Element): boolean {
  if (!first || timeStamp - first.at >= TOO_SOON) return false;
  if (Math.hypot(clientX - first.x, clientY - first.y) > ONE_PLACE) return false;
  if (control === first.control) return faceOf(control) !== first.face;
  const there = document.elementFromPoint(first.x, first.y);
  // Nothing has moved: its neighbour was meant.
  if (there && controlOf(there) === first.control) return false;
  // A button that was drawn anew is still the same; the next one of a list, which was there before, isn't.
  return first.others.has(control) || faceOf(control) !== first.face;
}

function controlOf(element: Element): Element {
  const control = element.closest(CONTROLS) ?? element;
  return control instanceof HTMLLabelElement ? (control.control ?? control) : control;
}

/** What it does, as far as it says so. Each "Next month, April" does the same: behind the comma stands where it leads. */
function faceOf(control: Element): string {
  const label = control.getAttribute('aria-label')?.replace(/,.*/, '');
  const name = label ?? control.textContent.trim();
  // A day tells it by the cell around it.
  const isSelected = control.closest('[aria-selected]')?.getAttribute('aria-selected');
  const states = STATES.map((state) => control.getAttribute(state));
  return [control.localName, name, isSelected, ...states].join();
}
