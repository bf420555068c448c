import { formatNumber } from '@angular/common';
import { Component, computed, input } from '@angular/core';

type GaugeType = 'full' | 'semi' | 'arch';

interface GaugeProps {
  readonly color?: string;
  /** Thickness of the ring in pixels. */
  readonly gaugeThick: number;
  /** Width and height in pixels. */
  readonly gaugeSize: number;
}

/** Where each form begins and how far it reaches, in degrees clockwise from the top. */
const arcs: Readonly<Record<GaugeType, { readonly start: number; readonly sweep: number }>> = {
  full: { start: 0, sweep: 360 },
  semi: { start: -90, sweep: 180 },
  arch: { start: -126, sweep: 252 },
};

/** A percentage as a ring with the figure in its middle. */
@Component({
  selector: 'app-pie-circle',
  template: `
    <div
      class="charts guage"
      [class.semi]="type() === 'semi'"
      [class]="classes()"
      [style.width.px]="props().gaugeSize"
      [style.height.px]="props().gaugeSize"
    >
      <svg [attr.viewBox]="viewBox()" aria-hidden="true">
        <g fill="none" [attr.stroke-width]="props().gaugeThick">
          <path [attr.d]="path()" [attr.stroke]="backgroundColor()" />
          <path
            class="filled"
            pathLength="100"
            [attr.d]="path()"
            [attr.stroke]="foregroundColor()"
            [style.stroke-dashoffset]="100 - filled()"
          />
        </g>
      </svg>
      <span class="reading" [style.font-size.px]="readingSize()">{{ reading() }}</span>
    </div>
  `,
  styleUrl: './pie-circle.component.scss',
})
export class PieCircleComponent {
  readonly percents = input(0);
  readonly props = input<GaugeProps>({ color: '#F05A28', gaugeThick: 4, gaugeSize: 75 });
  readonly foregroundColor = input('#F05A28');
  readonly backgroundColor = input('#0000001a');
  readonly type = input<GaugeType>('arch');
  readonly classes = input<string>();

  protected readonly filled = computed(() => Math.min(100, Math.max(0, this.percents())));
  protected readonly reading = computed(
    () => `${formatNumber(this.percents(), 'en-US', '1.0-3')}%`,
  );
  /** Long figures shrink to stay inside of the ring. */
  protected readonly readingSize = computed(() => {
    const { gaugeSize, gaugeThick } = this.props();
    const room = gaugeSize - 2 * gaugeThick - 8;
    return Math.min(gaugeSize / 4.5, room / (this.reading().length * 0.65));
  });
  protected readonly viewBox = computed(() => {
    const size = this.props().gaugeSize;
    return `${-size / 2} ${-size / 2} ${size} ${size}`;
  });
  protected readonly path = computed(() => {
    const { gaugeSize, gaugeThick } = this.props();
    const { start, sweep } = arcs[this.type()];
    const radius = (gaugeSize - gaugeThick) / 2;
    // One arc can't close a circle: two halves can.
    const [from, middle, to] = [start, start + sweep / 2, start + sweep].map((angle) =>
      pointAt(angle, radius),
    );
    return `M${from} A${radius} ${radius} 0 0 1 ${middle} A${radius} ${radius} 0 0 1 ${to}`;
  });
}

function pointAt(degrees: number, radius: number): string {
  const angle = (degrees * Math.PI) / 180;
  return `${(radius * Math.sin(angle)).toFixed(3)} ${(-radius * Math.cos(angle)).toFixed(3)}`;
}
