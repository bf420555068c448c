/** What the app calls of the maps provider's script, under the provider's names. */
export interface MapsApi {
  readonly Map: new (element: HTMLElement, options: MapOptions) => RoadMap;
  readonly Marker: new (options: MarkerOptions) => MapMarker;
  readonly InfoWindow: new (options: InfoWindowOptions) => InfoWindow;
  readonly Polyline: new (options: PolylineOptions) => MapItem;
  readonly LatLngBounds: new () => MapBounds;
  readonly Size: new (width: number, height: number) => MapSize;
  readonly Animation: { readonly DROP: number };
}

export interface MapPosition {
  readonly lat: number;
  readonly lng: number;
}

export interface MapSize {
  readonly width: number;
  readonly height: number;
}

export interface MapBounds {
  extend(position: MapPosition): MapBounds;
}

export interface MapOptions {
  readonly center: MapPosition;
  readonly zoom: number;
  readonly maxZoom: number;
  readonly disableDefaultUI: boolean;
  /** "greedy": one finger moves the map. */
  readonly gestureHandling: 'greedy';
}

/** Pixels at each edge that stay free of what is shown. */
export interface MapPadding {
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
  readonly left: number;
}

export interface RoadMap {
  getZoom(): number | undefined;
  fitBounds(bounds: MapBounds, padding: MapPadding): void;
  addListener(event: 'click' | 'dragstart' | 'idle' | 'zoom_changed', run: () => void): void;
}

/** Something drawn on a map; null takes it off. */
export interface MapItem {
  setMap(map: RoadMap | null): void;
}

export interface MarkerOptions {
  readonly map: RoadMap;
  readonly position: MapPosition;
  /** The marker's name for screen readers, and its tooltip. */
  readonly title: string;
  readonly animation: number;
  readonly icon: { readonly url: string; readonly scaledSize: MapSize };
  /** False draws each marker as an element of its own, which can be focused. */
  readonly optimized: false;
}

export interface MapMarker extends MapItem {
  setPosition(position: MapPosition): void;
  setZIndex(index: number | null): void;
  addListener(event: 'click', run: () => void): void;
}

export interface InfoWindowOptions {
  readonly content: HTMLElement;
  readonly headerDisabled: boolean;
  readonly maxWidth: number;
}

export interface InfoWindow {
  open(options: {
    readonly map: RoadMap;
    readonly anchor: MapMarker;
    readonly shouldFocus: boolean;
  }): void;
  close(): void;
}

export interface PolylineOptions {
  readonly map: RoadMap;
  readonly path: readonly MapPosition[];
  readonly strokeColor: string;
  readonly strokeWeight: number;
  readonly clickable: boolean;
}
