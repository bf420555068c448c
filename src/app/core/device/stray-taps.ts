/** Milliseconds in which a second tap is still meant for what the first one has hit. */
const TOO_SOON = 650;
/** Pixels that two taps of a thumb at one place may lie apart. */
const ONE_PLACE = 30;

const CONTROLS =
  'a, button, input, label, select, textarea, [role="option"], [tabindex="0"], .ion-activatable';
/** What a tap switches, and the next one would switch back. */
const STATES = ['aria-checked', 'aria-expanded', 'aria-pressed', 'aria-selected'];

/** What a finger has found at its place. */
interface Touch {
  readonly x: number;
  readonly y: number;
  readonly target: Element;
  readonly control: Element;
  readonly face: string;
  /** What was there beside it. */
  readonly others: ReadonlySet<Element>;
  readonly at: number;
}

/** The last tap, and when the app had it, which on a busy phone is later than the tap. */
let first: { readonly touch: Touch; readonly at: number } | undefined;
/** What the finger, or a mouse button, has come down on. */
let press: Touch | undefined;

/**
 * A tap does what it was meant for, though the page has changed.
 *
 * - People tap twice. The second tap is dropped when it would do something else than the first: what has appeared,
 *   moved up or come to light there was not meant.
 * - What the finger came down on is hit, even if it has moved away before the finger is up: a field that is left shows
 *   its error, and pushes down what is below. When it has gone, or lies under a sheet by then, nothing is hit.
 *
 * To be called before anything else listens to taps.
 */
export function aimTaps(): void {
  addEventListener('pointerdown', (event) => (press = touchOf(event)), true);
  // The first of the two would move the focus, and open the keyboard.
  for (const name of ['mousedown', 'click'] as const) addEventListener(name, judge, true);
}

function judge(event: MouseEvent): void {
  // Those of a keyboard, a screen reader or the app itself always count.
  const touch = event.detail === 0 ? undefined : touchOf(event);
  if (!touch) return;
  const own = press && isAtOnePlace(press, touch) ? press : undefined;
  // A finger in a glove stays down for a while: what counts is when it came.
  if (isStray(touch, own?.at ?? touch.at)) {
    drop(event);
    return;
  }
  // Who moves the finger away has thought better of it.
  const missed = own && own.control !== touch.control && hasMadeWay(own, touch) ? own : undefined;
  if (missed) drop(event);
  if (event.type !== 'click') return;
  // Not every tap has one: some come from a program. By now the next finger may be down elsewhere.
  if (own) press = undefined;
  first = { touch: missed ?? touch, at: performance.now() };
  if (missed) hit(missed);
}

function drop(event: MouseEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

function isStray(touch: Touch, at: number): boolean {
  if (!first || at - first.at >= TOO_SOON || !isAtOnePlace(touch, first.touch)) return false;
  const { control, face } = first.touch;
  return touch.control === control ? touch.face !== face : hasMadeWay(first.touch, touch);
}

function isAtOnePlace(one: Touch, other: Touch): boolean {
  return Math.hypot(one.x - other.x, one.y - other.y) <= ONE_PLACE;
}

/** Whether something else is there by now. */
function hasMadeWay({ x, y, control, face, others }: Touch, next: Touch): boolean {
  const there = document.elementFromPoint(x, y);
  // Nothing has moved: its neighbour was meant.
  if (there && controlOf(there) === control) return false;
  // A button that was drawn anew is still the same; the next one of a list, which was there before, isn't.
  return control.isConnected || others.has(next.control) || next.face !== face;
}

/** Taps what has moved away, where a finger could still reach it. */
function hit({ target }: Touch): void {
  const control = target.closest<HTMLElement>(CONTROLS);
  if (!control?.isConnected) return;
  control.scrollIntoView({ block: 'nearest' });
  const { x, y, width, height } = control.getBoundingClientRect();
  if (!control.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return;
  control.focus();
  control.click();
}

function touchOf(event: MouseEvent): Touch | undefined {
  const { clientX: x, clientY: y, target, timeStamp: at } = event;
  if (!(target instanceof Element)) return undefined;
  const control = controlOf(target);
  const others = new Set(document.getElementsByTagName(control.localName));
  return { x, y, target, control, face: faceOf(control), others, at };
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
