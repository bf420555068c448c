import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  numberAttribute,
} from '@angular/core';
import { shapeOf } from './icon-shapes';

/** An image file drawn as one shape in the colour of the text around it, or in its own colours. */
@Component({
  selector: 'app-icon',
  template: '',
  host: {
    'aria-hidden': 'true',
    '[style.width.px]': 'size()',
    '[style.height.px]': 'size()',
    '[style.background]': 'picture()',
    '[style.mask-image]': 'mask()',
  },
  styles: `
    :host {
      display: inline-block;
      flex: none;
      /* Grows with the system's text, but never out of a button's 44 px. */
      width: min(1.5rem, 32px);
      height: min(1.5rem, 32px);
      mask: center / contain no-repeat;
      /* A masked element lies above what covers a card: the tap is meant for that. */
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly src = input.required<string>();
  readonly keepsColours = input(false, { transform: booleanAttribute });
  /** In pixels; without it, that of a usual icon. */
  readonly size = input<number, unknown>(undefined, { transform: numberAttribute });

  private readonly shape = computed(() => shapeOf(this.src(), this.keepsColours()));
  private readonly file = computed(() => `url(${JSON.stringify(this.src())})`);
  protected readonly mask = computed(() =>
    this.shape() || this.keepsColours() ? undefined : this.file(),
  );
  protected readonly picture = computed(() => {
    if (this.shape()) return undefined;
    return this.keepsColours() ? `center / contain no-repeat ${this.file()}` : 'currentcolor';
  });

  constructor() {
    effect(() => {
      const shape = this.shape();
      this.host.replaceChildren(...(shape ? [shape.cloneNode(true)] : []));
    });
  }
}
