import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  CdkVirtualScrollViewport,
} from '@angular/cdk/scrolling';
import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { fieldOf } from './pick-rules';
import { TickComponent } from './tick.component';

const LEAST_HEIGHT = 52;

let lists = 0;

/** Options to tick, of which only the visible ones are drawn: thousands open and scroll like ten. */
@Component({
  selector: 'app-pick-list',
  imports: [CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport, TickComponent],
  templateUrl: './pick-list.component.html',
  styleUrl: './pick-list.component.scss',
})
export class PickListComponent<T extends object> {
  readonly options = input.required<readonly T[]>();
  readonly ticked = input.required<ReadonlySet<T>>();
  readonly labelOf = input.required<(option: T) => string>();
  /** For screen readers. */
  readonly name = input.required<string>();
  readonly multiple = input(true);
  readonly picked = output<T>();

  protected readonly id = `pick-list-${lists++}`;
  protected readonly active = signal(0);
  /** All rows are as high as these need, so that no text is cut. */
  protected readonly longest = computed(() =>
    this.options()
      .map((option) => this.labelOf()(option))
      .sort((a, b) => b.length - a.length)
      .slice(0, 5),
  );
  protected readonly rowHeight = signal(LEAST_HEIGHT);

  private readonly probe = viewChild.required<ElementRef<HTMLElement>>('probe');
  private readonly viewport = viewChild.required(CdkVirtualScrollViewport);

  constructor() {
    // Another list (a search, a reply) is read from its top.
    effect(() => {
      this.options();
      untracked(() => this.activate(0));
    });
    const measure = new ResizeObserver(([probe]) => {
      this.rowHeight.set(Math.max(LEAST_HEIGHT, Math.ceil(probe?.contentRect.height ?? 0)));
    });
    afterNextRender(() => measure.observe(this.probe().nativeElement));
    inject(DestroyRef).onDestroy(() => measure.disconnect());
  }

  protected isUnlikely(option: T): boolean {
    return fieldOf(option, 'hasNoMatchingJobs') === true;
  }

  protected pick(index: number): void {
    const option = this.options()[index];
    if (!option) return;
    this.active.set(index);
    this.picked.emit(option);
  }

  protected useKey(event: KeyboardEvent): void {
    const last = this.options().length - 1;
    const page = Math.floor(this.viewport().getViewportSize() / this.rowHeight());
    const targets: Readonly<Record<string, number>> = {
      ArrowDown: this.active() + 1,
      ArrowUp: this.active() - 1,
      PageDown: this.active() + page,
      PageUp: this.active() - page,
      Home: 0,
      End: last,
    };
    const target = targets[event.key];
    if (target !== undefined) this.activate(Math.max(0, Math.min(last, target)));
    else if (event.key === ' ' || event.key === 'Enter') this.pick(this.active());
    else return;
    event.preventDefault();
  }

  /** Scrolls no further than it takes to show the row. */
  private activate(index: number): void {
    this.active.set(index);
    const viewport = this.viewport();
    const top = index * this.rowHeight();
    const offset = viewport.measureScrollOffset();
    const lowest = top + this.rowHeight() - viewport.getViewportSize();
    if (top < offset) viewport.scrollToOffset(top);
    else if (lowest > offset) viewport.scrollToOffset(lowest);
  }
}
