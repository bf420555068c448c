import { Component, computed, inject, input } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';

/** The address of somebody's own web page, which opens outside the app. */
@Component({
  selector: 'app-website',
  template: `
    <p>{{ label() }}</p>
    <button type="button" (click)="open()">
      @for (part of parts(); track $index) {
        <span>{{ part }}</span><wbr />
      }
    </button>
  `,
  styles: `
    p {
      color: var(--app-muted);
      font-size: var(--app-text-small);
    }

    button {
      min-height: var(--app-touch);
      /* The address stands below its label as other facts do, however many lines it takes. */
      margin: -10px 0;
      border: 0;
      padding: 10px 0;
      background: none;
      color: var(--app-primary);
      font: inherit;
      /* However large the text is, a short address takes one line. */
      font-size: min(1em, 7vw);
      font-weight: 600;
      overflow-wrap: anywhere;
      text-align: start;
      text-decoration: underline;
      text-underline-offset: 0.2em;
    }
  `,
})
export class WebsiteComponent {
  private readonly overlays = inject(OverlayService);

  readonly label = input.required<string>();
  readonly address = input.required<string>();

  /** What doesn't fit goes on with a whole ending, as ".org". */
  protected readonly parts = computed(() => this.address().split(/(?=\.\w+(?:[/?#]|$))/));

  /** Facilities often give their address without "https://". */
  protected open(): void {
    const address = this.address();
    void this.overlays.openBrowser(/^https?:/i.test(address) ? address : `https://${address}`);
  }
}
