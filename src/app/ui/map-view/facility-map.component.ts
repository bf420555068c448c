import {
  afterNextRender,
  Component,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import type { MapRecord } from '@app/core/jobs/map-record';
import { MapsLoader } from '@app/core/maps/maps-loader';
import { positionOf, RecordMap } from './record-map';

/** Where the facility lies. Without a map the place's name has to do: no empty frame is left. */
@Component({
  selector: 'app-facility-map',
  host: { '[hidden]': 'isMissing()' },
  template: `<div #canvas role="region" aria-label="Map" [class.app-skeleton]="!isDrawn()"></div>`,
  styles: `
    div {
      height: 220px;
      border: 1px solid var(--app-line);
      border-radius: var(--app-radius-small);
    }
  `,
})
export class FacilityMapComponent {
  private readonly maps = inject(MapsLoader);

  readonly facility = input.required<MapRecord>();

  protected readonly isDrawn = signal(false);
  protected readonly isMissing = signal(false);
  private readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');

  constructor() {
    afterNextRender(() => void this.draw().catch(() => this.isMissing.set(true)));
  }

  private async draw(): Promise<void> {
    const centre = positionOf(this.facility());
    if (!centre) {
      this.isMissing.set(true);
      return;
    }
    const maps = await this.maps.getGoogleMaps({ quietly: true });
    const map = new RecordMap(maps, {
      element: this.canvas().nativeElement,
      info: document.createElement('div'),
      centre,
      tapped: () => undefined,
      closed: () => undefined,
    });
    map.draw([this.facility()], false);
    this.isDrawn.set(true);
  }
}
