import { Pipe, type PipeTransform, inject } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import DOMPurify from 'dompurify';

// Its own copy, so that its rules touch no other user of the library.
const cleaner = DOMPurify(window);
cleaner.addHook('afterSanitizeAttributes', (element) => {
  // Without a text of its own, a picture's address would be read out.
  if (element.tagName === 'IMG' && !element.hasAttribute('alt')) element.setAttribute('alt', '');
  // A link opened in place would take the whole app away.
  if (element.tagName === 'A' && element.hasAttribute('href')) {
    element.setAttribute('target', '_blank');
    element.setAttribute('rel', 'noopener');
  }
});

/**
 * Shows markup of the server with its formatting and without anything that runs. Angular's own cleaning
 * would drop the inline styles.
 */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(markup: string | null | undefined): SafeHtml {
    // A style element would reach past the markup into every screen.
    const clean = cleaner.sanitize(markup ?? '', {
      USE_PROFILES: { html: true },
      FORBID_TAGS: ['style'],
    });
    return this.sanitizer.bypassSecurityTrustHtml(clean);
  }
}
