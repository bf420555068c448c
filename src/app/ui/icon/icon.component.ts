import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/** An image file drawn as one shape in the colour of the text around it. */
@Component({
  selector: 'app-icon',
  template: '',
  host: { 'aria-hidden': 'true', '[style.mask-image]': 'mask()' },
  styles: `
    :host {
      display: inline-block;
      flex: none;
      width: 1.5rem;
      height: 1.5rem;
      background: currentcolor;
      mask: center / contain no-repeat;
      /* A masked element lies above what covers a card: the tap is meant for that. */
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconComponent {
  readonly src = input.required<string>();

  protected readonly mask = computed(() => `url(${JSON.stringify(this.src())})`);
}
