import {
  Component,
  type ElementRef,
  afterNextRender,
  inject,
  input,
  viewChild,
} from '@angular/core';
import type { JobRecord } from '@app/core/jobs/job-record';
import { MapsLoader } from '@app/core/maps/maps-loader';
import { RecordMap, positionOf } from '@app/ui/map-view/record-map';

/** Where the facility lies. Without a map the place's name has to do. */
@Component({
  selector: 'app-facility-map',
  template: `<div #canvas role="region" aria-label="Map"></div>`,
  styles: `
    div {
      height: 220px;
      border: 1px solid var(--app-line);
      border-radius: var(--app-radius-small);
      background: var(--app-ground);
    }
  `,
})
export class FacilityMapComponent {
  private readonly maps = inject(MapsLoader);

  readonly job = input.required<JobRecord>();

  private readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');

  constructor() {
    afterNextRender(() => void this.draw().catch(() => undefined));
  }

  private async draw(): Promise<void> {
    const centre = positionOf(this.job());
    if (!centre) return;
    const maps = await this.maps.getGoogleMaps();
    const map = new RecordMap(maps, {
      element: this.canvas().nativeElement,
      info: document.createElement('div'),
      centre,
      tapped: () => undefined,
    });
    map.draw([this.job()], false);
  }
}
