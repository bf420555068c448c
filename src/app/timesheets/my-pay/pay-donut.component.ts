import { DecimalPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { payShares } from './my-pay.state';
import type { PayStatement } from './pay-statements';

/** How the gross pay divides, as a ring around the hours. */
@Component({
  selector: 'app-pay-donut',
  imports: [DecimalPipe],
  template: `
    <svg viewBox="0 0 40 40" aria-hidden="true">
      <g fill="none" stroke-width="5" transform="rotate(-90 20 20)">
        <circle cx="20" cy="20" r="17.5" stroke="#DDDDDE" />
        @for (arc of arcs(); track arc.label) {
          <circle
            cx="20"
            cy="20"
            r="17.5"
            pathLength="100"
            [attr.stroke]="arc.colour"
            [attr.stroke-dasharray]="arc.percent + ' 100'"
            [attr.stroke-dashoffset]="-arc.start"
          />
        }
      </g>
    </svg>
    <p>
      <strong>{{ statement().hours ?? 0 | number: '1.2-2' }}</strong>
      Hours
    </p>
  `,
  styles: `
    /* It grows with the text inside. */
    :host {
      position: relative;
      display: grid;
      place-items: center;
      width: 6.625rem;
    }

    @media (min-width: 360px) {
      :host {
        width: 7.9375rem;
      }
    }

    @media (min-width: 400px) {
      :host {
        width: 8.5625rem;
      }
    }

    svg {
      grid-area: 1 / 1;
      width: 100%;
    }

    p {
      display: grid;
      grid-area: 1 / 1;
      color: var(--app-muted);
      font-size: var(--app-text-small);
      text-align: center;
    }

    strong {
      color: var(--app-ink);
      font-size: var(--app-title);
      line-height: 1.2;
    }

    /* In the smallest ring the hours keep clear of it. */
    @media (max-width: 359px) {
      strong {
        font-size: 1.125rem;
      }
    }
  `,
})
export class PayDonutComponent {
  readonly statement = input.required<PayStatement>();

  protected readonly arcs = computed(() => {
    const shares = payShares(this.statement());
    return shares
      .map((share, index) => {
        const start = shares.slice(0, index).reduce((sum, each) => sum + each.percent, 0);
        return { ...share, start };
      })
      .filter(({ percent }) => percent > 0);
  });
}
