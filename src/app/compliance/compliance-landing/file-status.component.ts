import { Component, computed, input } from '@angular/core';
import type { FileStatus } from './landing-rules';

/** How far the file for a specialty is. */
@Component({
  selector: 'app-file-status',
  host: { class: 'app-opens' },
  template: `
    <span class="facts">
      <img [src]="status().icon" [alt]="status().text" width="22" height="22" />
      <span class="name">{{ name() }}</span>
      <strong [class.done]="status().percent === 100">{{ status().percent }}%</strong>
    </span>
  `,
  styles: `
    .facts {
      display: flex;
      flex: 1;
      /* With large text the percentage stands below. */
      flex-wrap: wrap;
      gap: 0 var(--app-space-2);
      align-items: center;
      min-width: 0;
    }

    .name {
      flex: 1 1 6rem;
      min-width: 0;
      overflow-wrap: anywhere;
      /* Alike in all rows, however wide the percentage is. */
      text-wrap: balance;
    }

    strong {
      margin-inline-start: auto;
      color: var(--app-warning);
      font-variant-numeric: tabular-nums;
    }

    .done {
      color: var(--app-success);
    }
  `,
})
export class FileStatusComponent {
  readonly profession = input<string | null>();
  readonly specialty = input<string | null>();
  readonly status = input.required<FileStatus>();

  protected readonly name = computed(() =>
    [this.profession(), this.specialty()].filter(Boolean).join(': '),
  );
}
