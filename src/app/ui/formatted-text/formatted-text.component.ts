import { Component, computed, input } from '@angular/core';
import { SafeHtmlPipe } from '../pipes/safe-html.pipe';

/** A text of the facility's own, formatted where it comes with markup. */
@Component({
  selector: 'app-formatted-text',
  imports: [SafeHtmlPipe],
  template: `
    @if (isHtml()) {
      <div class="app-contained" [innerHTML]="text() | safeHtml"></div>
    } @else {
      <p>{{ text() }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }

    p {
      white-space: pre-line;
    }
  `,
})
export class FormattedTextComponent {
  readonly text = input.required<string>();

  protected readonly isHtml = computed(() => isHtmlString(this.text()));
}

/** Whether it holds an element; read in a document of its own, where nothing of it runs. */
function isHtmlString(text: string): boolean {
  return read(text).childElementCount > 0;
}

/** The words alone, in one line. */
export function plainText(text: string): string {
  if (!isHtmlString(text)) return text;
  const body = read(text);
  for (const each of body.querySelectorAll('script, style')) each.remove();
  for (const each of body.querySelectorAll('br, p, div, li, td, th, h1, h2, h3, h4, h5, h6')) {
    each.after(' ');
  }
  return body.textContent.replace(/\s+/g, ' ').trim();
}

function read(text: string): HTMLElement {
  return new DOMParser().parseFromString(text, 'text/html').body;
}
