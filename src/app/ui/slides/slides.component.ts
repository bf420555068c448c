import {
  afterRenderEffect,
  Component,
  contentChildren,
  ElementRef,
  input,
  model,
  signal,
  untracked,
  viewChild,
} from '@angular/core';

/** One slide of `app-slides`. */
@Component({
  selector: 'app-slide',
  template: '<ng-content />',
  styles: `
    :host {
      flex: 0 0 100%;
      box-sizing: border-box;
      min-width: 0;
      scroll-snap-align: start;
      scroll-snap-stop: always;
    }
  `,
})
export class SlideComponent {}

/** A row of slides to swipe through, with a dot for each. */
@Component({
  selector: 'app-slides',
  template: `
    <div
      #row
      class="row"
      role="region"
      tabindex="0"
      [attr.aria-label]="label()"
      (scroll)="followSwipe()"
    >
      <ng-content />
    </div>
    @if (hasDots() && slides().length > 1) {
      <div class="dots">
        @for (slide of slides(); track slide) {
          <button
            type="button"
            [attr.aria-label]="'Slide ' + ($index + 1) + ' of ' + slides().length"
            [attr.aria-current]="$index === activeIndex()"
            (click)="scrollTo($index, 'smooth')"
          ></button>
        }
      </div>
    }
  `,
  styleUrl: './slides.component.scss',
})
export class SlidesComponent {
  readonly label = input('Slides');
  /** Without them the next slide should peek in. */
  readonly hasDots = input(true);
  /** Follows the swipe; setting it goes to that slide at once. */
  readonly activeIndex = model(0);

  protected readonly slides = contentChildren<SlideComponent, ElementRef<HTMLElement>>(
    SlideComponent,
    {
      read: ElementRef,
    },
  );
  private readonly slideInView = signal(0);
  private readonly row = viewChild.required<ElementRef<HTMLElement>>('row');

  constructor() {
    afterRenderEffect(() => {
      const index = this.activeIndex();
      if (index !== untracked(this.slideInView)) this.scrollTo(index, 'instant');
    });
  }

  protected followSwipe(): void {
    const { scrollLeft, scrollWidth, clientWidth } = this.row().nativeElement;
    const distances = this.slides().map((_, index) => Math.abs(this.startOf(index) - scrollLeft));
    // Where the next slide peeks in, the last one never gets to the beginning of the row.
    const isAtEnd = scrollLeft > 0 && scrollLeft + clientWidth >= scrollWidth - 1;
    this.slideInView.set(
      isAtEnd ? distances.length - 1 : distances.indexOf(Math.min(...distances)),
    );
    this.activeIndex.set(this.slideInView());
  }

  protected scrollTo(index: number, behavior: ScrollBehavior): void {
    this.row().nativeElement.scrollTo({ left: this.startOf(index), behavior });
  }

  private startOf(index: number): number {
    const [first] = this.slides();
    const slide = this.slides()[index];
    return slide && first ? slide.nativeElement.offsetLeft - first.nativeElement.offsetLeft : 0;
  }
}
