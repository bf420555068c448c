import { Component, computed, input } from '@angular/core';
import { SafeHtmlPipe } from '../pipes/safe-html.pipe';

/** A text of the facility's own, formatted where it comes with markup. */
@Component({
  selector: 'app-formatted-text',
  imports: [SafeHtmlPipe],
  template: `
    @if (isHtml()) {
      <div [innerHTML]="text() | safeHtml"></div>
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

    /* Markup from elsewhere brings its own distances. */
    div ::ng-deep > :first-child {
      margin-top: 0;
    }

    div ::ng-deep > :last-child {
      margin-bottom: 0;
    }
  `,
})
export class FormattedTextComponent {
  readonly text = input.required<string>();

  protected readonly isHtml = computed(() => isHtmlString(this.text()));
}

/** Whether it holds an element; read in a document of its own, where nothing of it runs. */
export function isHtmlString(text: string): boolean {
  const { body } = new DOMParser().parseFromString(text, 'text/html');
  return body.childElementCount > 0;
}
