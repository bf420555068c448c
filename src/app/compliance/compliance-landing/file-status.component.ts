import { Component, input } from '@angular/core';
import type { FileStatus } from './landing-rules';

/** How far the file for a specialty is. */
@Component({
  selector: 'app-file-status',
  template: `
    <img [src]="status().icon" [alt]="status().text" width="20" height="20" />
    <span>{{ profession() }}: {{ specialty() }}</span>
    <strong [class.done]="status().percent === 100">{{ status().percent }}%</strong>
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--app-space-2);
      align-items: center;
    }

    span {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
    }

    strong {
      color: var(--app-warning);
      font-variant-numeric: tabular-nums;
    }

    .done {
      color: var(--app-success);
    }
  `,
})
export class FileStatusComponent {
  readonly profession = input<string>();
  readonly specialty = input<string>();
  readonly status = input.required<FileStatus>();
}
