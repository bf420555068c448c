/**
 * A browser that translates the page puts a `<font>` in the place of each text, and the app goes on with the text. Once
 * it writes to that, the text comes back and is translated anew; once it removes it, the `<font>` goes.
 */
export function followTranslator(): void {
  const fonts = new WeakMap<Node, ChildNode>();
  const known = new WeakSet<Node>();
  const writing = new MutationObserver((changes) => {
    for (const { target } of changes) fonts.get(target)?.replaceWith(target);
  });
  const translating = new MutationObserver((changes) => {
    for (const { addedNodes, removedNodes, previousSibling, nextSibling } of changes) {
      for (const text of removedNodes) {
        if (!(text instanceof Text)) continue;
        const font = [...addedNodes, previousSibling, nextSibling].find(
          (node) => node?.nodeName === 'FONT' && !known.has(node),
        );
        if (!font) continue;
        known.add(font);
        fonts.set(text, font as ChildNode);
        writing.observe(text, { characterData: true });
        text.remove = () => {
          fonts.get(text)?.remove();
          Text.prototype.remove.call(text);
        };
      }
    }
  });
  translating.observe(document, { childList: true, subtree: true });
}
