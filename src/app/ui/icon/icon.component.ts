import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { iconSource } from './icon-source.pipe';

/** An image file drawn as one shape in the colour of the text around it. */
@Component({
  selector: 'app-icon',
  template: '',
  host: { 'aria-hidden': 'true', '[style.mask-image]': 'mask()' },
  styles: `
    :host {
      display: inline-block;
      flex: none;
      /* Grows with the system's text, but never out of a button's 44 px. */
      width: min(1.5rem, 32px);
      height: min(1.5rem, 32px);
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

  protected readonly mask = computed(() => `url(${JSON.stringify(iconSource(this.src()))})`);
}
