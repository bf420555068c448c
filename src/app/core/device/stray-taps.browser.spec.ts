/*
 * Checks that a tap goes to what the finger came down on, even when the page changes before the
 * release. One test clicks through the browser's own input; the table of scenes dispatches its
 * events by hand, so that it can change the page between press and click. The listeners are
 * installed once, and remember the last tap from test to test by the real clock.
 */
import { page, userEvent } from 'vitest/browser';
import { aimTaps } from './stray-taps';

beforeAll(aimTaps);

it('A tap hits its button though the field that it leaves shows an error, and pushes the button away', async () => {
  document.body.innerHTML = `
    <input aria-label="Name" /><p hidden style="height: 300px">Needed</p><button>Next</button>
  `;
  const field = page.getByRole('textbox');
  const next = page.getByRole('button');
  const tapped = vi.fn();
  next.element().addEventListener('click', tapped);
  field
    .element()
    .addEventListener('blur', () => document.querySelector('p')?.removeAttribute('hidden'));

  await userEvent.click(field);
  await userEvent.click(next);
  expect(tapped).toHaveBeenCalledOnce();
});

const covered = '<button style="position: fixed; inset: 0">Yes</button>';
/**
 * The change made under the finger, and the text of the button that must get the click, or
 * undefined for none. The clone passes for the pressed button because it is new and has the same
 * face; "Delete", which moves up after a removal, was there at the press and must not be hit.
 */
const scenes: readonly [string, (pressed: Element) => void, string | undefined][] = [
  ['has been pushed away', (pressed) => pressed.before(document.createElement('hr')), 'Save'],
  ['has been drawn anew', (pressed) => pressed.replaceWith(pressed.cloneNode(true)), 'Save'],
  ['has made way for the next one', (pressed) => pressed.remove(), undefined],
  ['is covered', (pressed) => pressed.insertAdjacentHTML('afterend', covered), undefined],
];

it.each(scenes)('A tap means what the finger came down on, which %s', (scene, change, hit) => {
  // Each at another place: two taps at one place are judged together.
  const left = 100 * scenes.findIndex(([name]) => name === scene);
  document.body.innerHTML = `
    <style>hr { height: 300px } button { display: block; margin-left: ${left}px; width: 90px; height: 40px }</style>
    <button>Save</button><button>Delete</button>
  `;
  let tapped: string | null | undefined;
  const note = ({ target }: Event) => (tapped = (target as Element).textContent);
  document.body.addEventListener('click', note);
  const pressed = document.querySelector('button');
  const { x = 0, y = 0 } = pressed?.getBoundingClientRect() ?? {};
  // The middle of a button of 90 by 40 pixels. With a detail of 0 the code would take the click
  // for a keyboard's and let it pass.
  const place = { clientX: x + 45, clientY: y + 20, detail: 1, bubbles: true, cancelable: true };
  // Looked up anew for each event, since the change may have put something else there.
  const there = () => document.elementFromPoint(place.clientX, place.clientY);

  there()?.dispatchEvent(new PointerEvent('pointerdown', place));
  if (pressed) change(pressed);
  // As a phone does it, only once the finger is up.
  for (const name of ['mousedown', 'click']) there()?.dispatchEvent(new MouseEvent(name, place));
  document.body.removeEventListener('click', note);
  expect(tapped).toBe(hit);
});
