import {
  afterNextRender,
  Component,
  computed,
  effect,
  type ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { fieldOf } from './pick-rules';
import { TickComponent } from './tick.component';

/** So many rows are drawn at a time. */
const STEP = 60;

let lists = 0;

/** Options to tick. They are drawn as one scrolls on, so that thousands open like ten. */
@Component({
  selector: 'app-pick-list',
  imports: [TickComponent],
  templateUrl: './pick-list.component.html',
  styleUrl: './pick-list.component.scss',
})
export class PickListComponent<T extends object> {
  private readonly injector = inject(Injector);

  readonly options = input.required<readonly T[]>();
  readonly ticked = input.required<ReadonlySet<T>>();
  readonly labelOf = input.required<(option: T) => string>();
  /** For screen readers. */
  readonly name = input.required<string>();
  readonly multiple = input(true);
  readonly picked = output<T>();

  protected readonly id = `pick-list-${lists++}`;
  protected readonly active = signal(0);
  private readonly drawnTo = linkedSignal({ source: this.options, computation: () => STEP });
  protected readonly drawn = computed(() => this.options().slice(0, this.drawnTo()));

  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');

  constructor() {
    // Another list (a search, a reply) is read from its top.
    effect(() => {
      this.options();
      untracked(() => this.activate(0));
    });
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

  protected drawMore(): void {
    const { scrollTop, scrollHeight, clientHeight } = this.list().nativeElement;
    const isNearEnd = scrollHeight - scrollTop < 4 * clientHeight;
    if (isNearEnd && this.drawnTo() < this.options().length) {
      this.drawnTo.update((index) => index + STEP);
    }
  }

  protected useKey(event: KeyboardEvent): void {
    const last = this.options().length - 1;
    const targets: Readonly<Record<string, number>> = {
      ArrowDown: this.active() + 1,
      ArrowUp: this.active() - 1,
      PageDown: this.active() + 10,
      PageUp: this.active() - 10,
      Home: 0,
      End: last,
    };
    const target = targets[event.key];
    if (target !== undefined) this.activate(Math.max(0, Math.min(last, target)));
    else if (event.key === ' ' || event.key === 'Enter') this.pick(this.active());
    else return;
    event.preventDefault();
  }

  private activate(index: number): void {
    this.active.set(index);
    this.drawnTo.update((drawn) => Math.max(drawn, index + STEP));
    const show = () => {
      const row = this.list().nativeElement.children[index];
      row?.scrollIntoView({ block: 'nearest' });
    };
    afterNextRender({ read: show }, { injector: this.injector });
  }
}
