/** Formatted text for an alert or a toast, written with `markup`. A plain text is shown as it stands. */
export class Markup {
  constructor(readonly html: string) {}
}

/**
 * Formatted text of the app's own. Whatever is put into it is shown as it stands, so a name or a message of
 * the server brings no markup in:
 *
 *     message: markup`<strong class="vx-black">Delete ${file.name}?</strong>`
 */
export function markup(
  parts: TemplateStringsArray,
  ...values: readonly (string | number | Markup | null | undefined)[]
): Markup {
  const fill = (html: string, part: string, at: number) => html + toHtml(values[at - 1]) + part;
  return new Markup(parts.reduce(fill));
}

/** What an element's `innerHTML` needs to show this. */
export function toHtml(value: string | number | Markup | null | undefined): string {
  if (value instanceof Markup) return value.html;
  return String(value ?? '').replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}
