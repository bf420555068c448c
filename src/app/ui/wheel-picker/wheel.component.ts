import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  model,
  signal,
  viewChild,
} from '@angular/core';

/** Pixels that a row is high, as the styles draw it. */
const ROW = 40;
/** Milliseconds in which a wheel that a thumb has flicked goes on visibly. */
const STEP = 50;

/** Screens with odd densities stop a part of a pixel beside it. */
function isOnRow(top: number): boolean {
  return Math.abs(top - Math.round(top / ROW) * ROW) <= 1;
}

/** Whoever taps "Set" means what the wheels stop at, not what they pass meanwhile. */
export async function allStopped(
  wheels: readonly WheelComponent<number | string>[],
): Promise<void> {
  await Promise.all(wheels.map((wheel) => wheel.stopped()));
}

/**
 * One of a few values, turned to by thumb, tapped, or set like any slider with the keyboard and a screen reader.
 * What the wheel passes on its way to a value that was tapped or set is never taken for chosen.
 */
@Component({
  selector: 'app-wheel',
  template: `
    <input
      #slider
      type="range"
      min="0"
      step="1"
      [max]="values().length - 1"
      [value]="place()"
      [attr.aria-label]="name()"
      [attr.aria-valuetext]="value()"
      (input)="choose(slider.valueAsNumber)"
    />
    <div class="chosen"></div>
    <div
      #rows
      class="rows"
      aria-hidden="true"
      tabindex="-1"
      (pointerdown)="isRolling.set(false)"
      (wheel)="isRolling.set(false)"
      (scroll)="follow()"
    >
      @for (each of values(); track each) {
        <div class="row">{{ each }}</div>
      }
    </div>
  `,
  styleUrl: './wheel.component.scss',
  host: { '(click)': 'chooseTapped($event)' },
})
export class WheelComponent<Value extends number | string> {
  private readonly destroyRef = inject(DestroyRef);

  readonly name = input.required<string>();
  readonly values = input.required<readonly Value[]>();
  readonly value = model.required<Value>();

  protected readonly place = computed(() => this.values().indexOf(this.value()));
  private readonly rows = viewChild.required<ElementRef<HTMLElement>>('rows');
  /** On its way to the value, which no hand has turned it to. */
  protected readonly isRolling = signal(false);

  constructor() {
    afterNextRender(() => {
      // Before its sheet is shown it has no height and can't be turned.
      const size = new ResizeObserver(() => this.turn('instant'));
      size.observe(this.rows().nativeElement);
      this.destroyRef.onDestroy(() => size.disconnect());
    });
  }

  /** Ends when it no longer rolls on from a flick of the thumb. */
  async stopped(): Promise<void> {
    const rows = this.rows().nativeElement;
    let top: number | undefined;
    // It only ever rests on a row: between two, a busy phone has just not drawn the next step.
    while (!this.isRolling() && (top !== rows.scrollTop || !isOnRow(top))) {
      top = rows.scrollTop;
      await new Promise((resolve) => setTimeout(resolve, STEP));
    }
  }

  protected choose(place: number): void {
    const value = this.values()[place];
    if (value === undefined) return;
    this.value.set(value);
    this.turn('smooth');
  }

  protected chooseTapped({ target }: Event): void {
    const rows = [...this.rows().nativeElement.children];
    // A translated number stands in an element of its own.
    this.choose(rows.findIndex((row) => row.contains(target as Element)));
  }

  protected follow(): void {
    const last = this.values().length - 1;
    const place = Math.round(this.rows().nativeElement.scrollTop / ROW);
    const value = this.values()[Math.min(Math.max(place, 0), last)];
    if (value === this.value()) this.isRolling.set(false);
    else if (value !== undefined && !this.isRolling()) this.value.set(value);
  }

  private turn(behavior: ScrollBehavior): void {
    this.isRolling.set(true);
    this.rows().nativeElement.scrollTo({ top: this.place() * ROW, behavior });
  }
}
