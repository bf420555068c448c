import { inject, Pipe, type PipeTransform } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import DOMPurify from 'dompurify';

// Its own copy, so that its rules touch no other user of the library.
const cleaner = DOMPurify(window);
cleaner.addHook('afterSanitizeAttributes', (element) => {
  // Without a text of its own, a picture's address would be read out.
  if (element.tagName === 'IMG' && !element.hasAttribute('alt')) element.setAttribute('alt', '');
  // A link opened in place would take the whole app away.
  if (element.matches('a[href], area[href]')) {
    element.setAttribute('target', '_blank');
    element.setAttribute('rel', 'noopener');
  }
});

/** A style element would reach past the markup into every screen, and a form could send the whole app away. */
const FORBID_TAGS = ['style', 'form', 'dialog'];
/** What opens a layer over the app or takes hold of elements outside of the markup. */
const FORBID_ATTR = [
  ...['popover', 'popovertarget', 'popovertargetaction', 'command', 'commandfor'],
  ...['id', 'for', 'list', 'slot'],
];

/**
 * Shows markup of the server with its formatting, without anything that runs. The element that holds it has the class
 * `app-contained`, which keeps it in its place: it could lay a sign-in page of its own over the app. Angular's own
 * cleaning would drop the inline styles.
 */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(markup: string | null | undefined): SafeHtml {
    const clean = cleaner.sanitize(markup ?? '', {
      USE_PROFILES: { html: true },
      FORBID_TAGS,
      FORBID_ATTR,
    });
    return this.sanitizer.bypassSecurityTrustHtml(clean);
  }
}
