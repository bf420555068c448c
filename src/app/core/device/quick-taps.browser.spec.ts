/*
 * Checks joinQuickTaps with clicks in a real browser, on a clock that moves only when the tests
 * move it. The listeners are installed once on the window, so they and their memory of the last
 * tap outlive the markup of a single test. A table gives each control, the way it is tapped and
 * how many clicks must reach it.
 */
import { page, userEvent } from 'vitest/browser';
import { joinQuickTaps } from './quick-taps';

/** Only the tests let it pass: how fast the machine taps says nothing. */
let time = 0;

beforeAll(() => {
  // Both clocks must agree, since the code subtracts a performance.now() value from an event's
  // timeStamp.
  vi.spyOn(performance, 'now').mockImplementation(() => time);
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockImplementation(() => time);
  joinQuickTaps();
});
afterAll(() => vi.restoreAllMocks());
// The last tap of one test is long ago in the next.
beforeEach(() => (time += 10_000));

const twice = async (control: Element) => {
  await userEvent.click(control);
  await userEvent.click(control);
};
const onAndOn = async (control: Element) => {
  // Taps at 0, 400 and 800 ms: the third is more than 650 ms after the first, and is dropped only
  // because the dropped second click has moved the start on to 400.
  for (const pause of [0, 400, 400]) {
    time += pause;
    await userEvent.click(control);
  }
};
const aroundScrolling = async (control: Element) => {
  await userEvent.click(control);
  // No time passes here, so the second click counts only because this makes the code forget the
  // first.
  control.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true }));
  await userEvent.click(control);
};
const scenes: readonly [string, string, (control: Element) => Promise<void>, number][] = [
  ['two quick taps are one', '<button>Save</button>', twice, 1],
  ['an impatient thumb taps once, however long it goes on', '<button>Remove</button>', onAndOn, 1],
  ['a calendar’s arrow takes each', '<button data-in-a-row>Next</button>', twice, 2],
  ['a text field takes each', '<input aria-label="Name" />', twice, 2],
  ['a tap counts anew once the finger has scrolled', '<button>3</button>', aroundScrolling, 2],
  [
    'the keyboard always counts',
    '<button>Save</button>',
    async (control) => {
      await userEvent.click(control);
      // The click has given the button the focus. Each Enter then makes a click with a detail of
      // 0, which passes at once: 1 + 2 = 3.
      await userEvent.keyboard('{Enter}{Enter}');
    },
    3,
  ],
];

it.each(scenes)('At one place %s', async (_, html, tap, times) => {
  document.body.innerHTML = html;
  const control = document.querySelector('button, input');
  const tapped = vi.fn();
  control?.addEventListener('click', tapped);
  if (control) await tap(control);
  expect(tapped).toHaveBeenCalledTimes(times);
});

it('A mouse hits its button though the field that it leaves shows an error, and pushes the button away', async () => {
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
