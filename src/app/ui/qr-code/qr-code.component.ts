import { Component, computed, input } from '@angular/core';
import { encode, QrCodeDataType } from 'uqr';

const FULL = 1;
/** Cells of white by which cameras find the code, also where the phone's screen is dark. */
const MARGIN = 4;

/** A text for the camera of another phone. */
@Component({
  selector: 'app-qr-code',
  template: `
    <svg role="img" [attr.aria-label]="name()" [attr.viewBox]="viewBox()">
      <path [attr.d]="dots()" [attr.fill]="colour()" />
    </svg>
  `,
  styles: `
    :host {
      display: block;
      /* No camera reads half of it: on a phone that lies on its side it fits between the bars. */
      max-width: calc(100dvh - 180px);
      background: #fff;
      /* Nor a dark one: it stays light where the browser darkens pages. */
      color-scheme: only light;
    }

    svg {
      display: block;
      width: 100%;
    }
  `,
})
export class QrCodeComponent {
  readonly text = input.required<string>();
  /** What it is to those who can't see it. */
  readonly name = input.required<string>();
  readonly colour = input.required<string>();
  /** Of its cell; what a camera looks for first is always drawn in full. */
  readonly dotSize = input(FULL);

  private readonly code = computed(() => encode(this.text(), { ecc: 'H', border: 0 }));
  protected readonly viewBox = computed(() => {
    const size = this.code().size + 2 * MARGIN;
    return `${-MARGIN} ${-MARGIN} ${size} ${size}`;
  });
  protected readonly dots = computed(() => {
    const { data, types } = this.code();
    const squares = data.flatMap((row, y) =>
      row.map((isDark, x) => (isDark ? square(x, y, this.sizeOf(types[y]?.[x])) : '')),
    );
    return squares.join('');
  });

  private sizeOf(type: QrCodeDataType | undefined): number {
    const isSmall = type === QrCodeDataType.Data || type === QrCodeDataType.Timing;
    return isSmall ? this.dotSize() : FULL;
  }
}

function square(x: number, y: number, size: number): string {
  const gap = (FULL - size) / 2;
  return `M${x + gap} ${y + gap}h${size}v${size}h-${size}z`;
}
