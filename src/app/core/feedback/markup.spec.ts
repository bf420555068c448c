import { markup, toHtml } from './markup';

describe('markup', () => {
  it('formats its own words and shows everything put in as text', () => {
    const name = '<img src=x onerror="alert(1)"> & Sons';
    const inner = markup`<em>${3}</em>`;
    const box = document.createElement('div');
    box.innerHTML = toHtml(
      markup`<strong title='${"a'b"}'>Delete ${name}?</strong> ${inner}${undefined}`,
    );
    expect(box.textContent).toBe(`Delete ${name}? 3`);
    expect([...box.querySelectorAll('*')].map(({ tagName }) => tagName)).toEqual(['STRONG', 'EM']);
    expect(box.querySelector('strong')?.title).toBe("a'b");
  });
});
