import type { MapRecord } from '@app/core/jobs/map-record';
import { placeText, roleText } from '@app/core/jobs/map-texts';
import type { InfoWindow, MapBounds, MapPosition, MapsApi, RoadMap } from '@app/core/maps/maps-api';
import { MarkerSpreader, type PlacedMarker } from './marker-spreader';

export interface RecordMarker extends PlacedMarker {
  readonly record: MapRecord;
}

interface RecordMapOptions {
  /** The element that the map fills. */
  readonly element: HTMLElement;
  /** What the one info window shows. */
  readonly info: HTMLElement;
  readonly centre: MapPosition | undefined;
  readonly tapped: (marker: RecordMarker) => void;
  /** The info window is gone. */
  readonly closed: () => void;
}

const MIDDLE_OF_THE_STATES = { lat: 39.5, lng: -98.35 };
/** "Load More" stands at the lower edge. */
const PADDING = { top: 40, right: 40, bottom: 84, left: 40 };

/** A road map with one marker a record. */
export class RecordMap {
  private readonly map: RoadMap;
  private readonly infoWindow: InfoWindow;
  private readonly markers: MarkerSpreader<RecordMarker>;
  private bounds: MapBounds | undefined;
  private isFitting = false;

  constructor(
    private readonly maps: MapsApi,
    private readonly options: RecordMapOptions,
  ) {
    const { element, info, centre, tapped } = options;
    this.map = new maps.Map(element, {
      center: centre ?? MIDDLE_OF_THE_STATES,
      zoom: centre ? 6 : 3,
      maxZoom: 17,
      disableDefaultUI: true,
      gestureHandling: 'greedy',
    });
    this.infoWindow = new maps.InfoWindow({ content: info, headerDisabled: true, maxWidth: 320 });
    this.markers = new MarkerSpreader(maps, this.map, {
      tap: tapped,
      spread: () => this.closeInfo(),
    });
    // Who has moved it, or come closer, looks at a place of their own.
    this.map.addListener('dragstart', () => (this.bounds = undefined));
    this.map.addListener('zoom_changed', () => {
      if (!this.isFitting) this.bounds = undefined;
    });
    this.map.addListener('idle', () => (this.isFitting = false));
  }

  draw(records: readonly MapRecord[], isShifts: boolean): void {
    this.closeInfo();
    const bounds = new this.maps.LatLngBounds();
    const placed = records.flatMap((record) => {
      const position = positionOf(record);
      if (!position) return [];
      bounds.extend(position);
      return { record, position, marker: this.mark(record, position, isShifts) };
    });
    this.markers.replace(placed);
    this.bounds = placed.length > 0 ? bounds : undefined;
    this.fit();
  }

  /** Shows all markers again, in whatever size the map has now. */
  fit(): void {
    if (!this.bounds) return;
    this.isFitting = true;
    this.map.fitBounds(this.bounds, PADDING);
  }

  openInfo({ marker }: RecordMarker): void {
    this.infoWindow.open({ map: this.map, anchor: marker, shouldFocus: true });
  }

  closeInfo(): void {
    this.infoWindow.close();
    this.options.closed();
  }

  private mark(record: MapRecord, position: MapPosition, isShift: boolean) {
    return new this.maps.Marker({
      map: this.map,
      position,
      title: [record.clientName, roleText(record, isShift), placeText(record)]
        .filter(Boolean)
        .join(', '),
      animation: this.maps.Animation.DROP,
      icon: { url: '/assets/icon/marker.png', scaledSize: new this.maps.Size(24, 32) },
      optimized: false,
    });
  }
}

/** Where a record stands; none for a facility whose place isn't known. */
export function positionOf({ latitude, longitude }: MapRecord): MapPosition | undefined {
  return latitude && longitude ? { lat: latitude, lng: longitude } : undefined;
}
