import { page, userEvent } from 'vitest/browser';
import { aimTaps } from './stray-taps';

it('A tap hits its button though the field that it leaves shows an error, and pushes the button away', async () => {
  aimTaps();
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
