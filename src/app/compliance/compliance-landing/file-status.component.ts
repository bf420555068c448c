import { Component, computed, input } from '@angular/core';
import type { FileStatus } from './landing-rules';

/** How far the file for a specialty is. */
@Component({
  selector: 'app-file-status',
  host: { class: 'app-opens' },
  template: `
    <span class="facts">
      <img [src]="status().icon" [alt]="status().text" width="22" height="22" />
      <span class="text">
        <span class="name">
          @for (part of name(); track $index) {
            <span>{{ part }}</span>&ngsp;
          }
        </span>
        <strong [class.done]="status().percent === 100">{{ status().percent }}%</strong>
      </span>
    </span>
  `,
  styles: `
    .facts,
    .text {
      display: flex;
      flex: 1;
      gap: 0 var(--app-space-2);
      align-items: center;
      min-width: 0;
    }

    .text {
      /* With large text the percentage stands below the name. */
      flex-wrap: wrap;
    }

    .name {
      flex: 1 1 6rem;
      min-width: 0;
      overflow-wrap: anywhere;

      /* The specialty begins a line rather than ending within one. */
      > span {
        display: inline-block;
      }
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
  readonly profession = input<string | null>();
  readonly specialty = input<string | null>();
  readonly status = input.required<FileStatus>();

  protected readonly name = computed(() => {
    const parts = [this.profession(), this.specialty()].filter(Boolean);
    return parts.map((part, index) => (index < parts.length - 1 ? `${part}:` : part));
  });
}
