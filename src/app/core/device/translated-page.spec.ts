/*
 * Plays a browser's translator and checks that the app can go on with text nodes that a font
 * element has replaced. The tests run once for each order in which the swap can happen. The
 * observers report in a microtask, which the awaited promises let run first.
 */
import { followTranslator } from './translated-page';

followTranslator();

/** As browsers do it; some add the `<font>` first and take the text away then. */
const translations: readonly [string, (text: Text, font: Element) => void][] = [
  ['replaced', (text, font) => text.replaceWith(font)],
  [
    'added and removed',
    (text, font) => {
      // This makes two records: that of the removal names the font only as the previous sibling,
      // not among the added nodes.
      text.before(font);
      text.remove();
    },
  ],
];

describe.each(translations)('a text that was translated (%s)', (_, put) => {
  const translate = async (text: Text) => {
    const page = new DOMParser().parseFromString(`<font>«${text.data}»</font>`, 'text/html');
    const [font] = page.body.children;
    if (font) put(text, font);
    await Promise.resolve();
  };
  const show = (...words: readonly string[]) => {
    const texts = words.map((word) => document.createTextNode(word));
    document.body.replaceChildren(...texts);
    return texts as [Text, Text];
  };

  it('comes back each time the app writes to it, and leaves its neighbour alone', async () => {
    const [month, year] = show('January', '2027');
    await translate(month);
    await translate(year);
    month.data = 'February';
    await Promise.resolve();
    expect(document.body.textContent).toBe('February«2027»');
    await translate(month);
    // Found only if the second font has taken the place of the first in the map.
    month.data = 'March';
    await Promise.resolve();
    expect(document.body.textContent).toBe('March«2027»');
  });

  it('goes when the app removes it', async () => {
    const [missing, name] = show('2 missing', 'Sue');
    await translate(missing);
    // Nothing is awaited after this: the text's own remove was replaced, and takes the font away
    // at once.
    missing.remove();
    expect(document.body.textContent).toBe('Sue');
    name.remove();
    expect(document.body.textContent).toBe('');
  });
});
