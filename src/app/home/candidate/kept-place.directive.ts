import { computed, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
import { LocalStorageService } from '@app/core/storage/local-storage.service';

const KEY = 'homePlaces';

/** Heights in pixels, by the section's name. */
type Places = Readonly<Partial<Record<string, number>>>;

/** Somebody has seen the home screen here before. */
export const knowsPlaces = (storage: LocalStorageService) => storage.getRecord(KEY) !== undefined;

/**
 * Keeps the place of a section that has nothing to show yet: as high as it was the last time, so that nothing below
 * moves when it arrives.
 */
@Directive({
  selector: '[appKeptPlace]',
  exportAs: 'place',
  host: { '[style.--kept-height]': 'isMissing() ? keptHeight() : null' },
})
export class KeptPlaceDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly storage = inject(LocalStorageService);

  readonly appKeptPlace = input.required<string>();
  /** What belongs here is on its way, or couldn't be fetched. */
  readonly isMissing = input.required<boolean>();
  /** As high as most are: for the first time. */
  readonly usualHeight = input('0');

  /** Nothing came here the last time, or is to be expected the first time. */
  readonly wasEmpty = computed(() => parseFloat(this.keptHeight()) === 0);

  constructor() {
    const observer = new ResizeObserver(() => this.remember());
    observer.observe(this.host);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  protected keptHeight(): string {
    return this.height === undefined ? this.usualHeight() : `${this.height}px`;
  }

  private get height(): number | undefined {
    return this.places[this.appKeptPlace()];
  }

  private get places(): Places {
    return this.storage.getRecord<Places>(KEY) ?? {};
  }

  /** A page that lies below another one has no height. */
  private remember(): void {
    if (this.isMissing() || !this.host.offsetParent) return;
    const height = this.host.offsetHeight;
    if (height !== this.height) {
      this.storage.setRecord(KEY, { ...this.places, [this.appKeptPlace()]: height });
    }
  }
}
