import type { MapItem, MapMarker, MapPosition, MapsApi, RoadMap } from '@app/core/maps/maps-api';
import { distance, fromPixels, spreadOffsets, toPixels } from './spread-rules';

/** Markers whose points lie closer than this can't be told apart with a thumb. */
const NEARBY = 24;

export interface PlacedMarker {
  readonly marker: MapMarker;
  readonly position: MapPosition;
}

/**
 * Spreads markers that overlap when one of them is tapped, and reports a tap on a marker that
 * stands alone or is already spread.
 */
export class MarkerSpreader<Placed extends PlacedMarker> {
  private placed: readonly Placed[] = [];
  private spread: readonly Placed[] = [];
  private legs: readonly MapItem[] = [];

  constructor(
    private readonly maps: MapsApi,
    private readonly map: RoadMap,
    private readonly on: { readonly tap: (placed: Placed) => void; readonly spread: () => void },
  ) {
    map.addListener('click', () => this.gather());
    map.addListener('zoom_changed', () => this.gather());
  }

  /** Puts these markers in the place of the former ones, which leave the map. */
  replace(placed: readonly Placed[]): void {
    this.gather();
    for (const { marker } of this.placed) marker.setMap(null);
    this.placed = placed;
    for (const each of placed) each.marker.addListener('click', () => this.tap(each));
  }

  private tap(tapped: Placed): void {
    if (!this.spread.includes(tapped)) {
      this.gather();
      const group = this.near(tapped);
      if (group.length > 1) {
        this.spreadOut(group, tapped.position);
        return;
      }
    }
    this.on.tap(tapped);
  }

  private near(tapped: Placed): readonly Placed[] {
    const point = toPixels(tapped.position, this.zoom);
    return this.placed.filter(
      ({ position }) => distance(point, toPixels(position, this.zoom)) < NEARBY,
    );
  }

  private spreadOut(group: readonly Placed[], around: MapPosition): void {
    const centre = toPixels(around, this.zoom);
    this.spread = group;
    this.legs = spreadOffsets(group.length).flatMap((offset, index) => {
      const placed = group[index];
      if (!placed) return [];
      const foot = fromPixels({ x: centre.x + offset.x, y: centre.y + offset.y }, this.zoom);
      placed.marker.setPosition(foot);
      placed.marker.setZIndex(1000 + index);
      return new this.maps.Polyline({
        map: this.map,
        path: [placed.position, foot],
        strokeColor: '#52666a',
        strokeWeight: 1.5,
        clickable: false,
      });
    });
    this.on.spread();
  }

  private gather(): void {
    for (const leg of this.legs) leg.setMap(null);
    for (const { marker, position } of this.spread) {
      marker.setPosition(position);
      marker.setZIndex(null);
    }
    this.legs = [];
    this.spread = [];
  }

  private get zoom(): number {
    return this.map.getZoom() ?? 0;
  }
}
