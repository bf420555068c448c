/*
 * Carries out the map calls of the app with Leaflet objects. A Map draws its backdrop as soon as
 * it is made; markers, lines and info windows then reach the Leaflet map through its leaflet
 * field, by way of casts. Objects passed between these classes must therefore come from this
 * module, since another implementation of the same interfaces would lack that field. Markers and
 * lines put themselves on the map in their constructors, while an info window waits for open and
 * then follows its marker.
 */
import L from 'leaflet';
import type * as Maps from '../../src/app/core/maps/maps-api.ts';
import { drawBackground } from './background.ts';

/**
 * Leaflet ends a zoom with moveend too, so idle runs after moving and zooming alike.
 */
const leafletEvents = {
  click: 'click',
  dragstart: 'dragstart',
  idle: 'moveend',
  zoom_changed: 'zoomend',
} as const;

/** The calls of the maps provider that the app makes, drawn with Leaflet. */
export class Map implements Maps.RoadMap {
  readonly leaflet: L.Map;

  constructor(element: HTMLElement, options: Maps.MapOptions) {
    // With quarter steps fitBounds can come closer to the wanted area than with whole levels, and
    // getZoom may return a fraction such as 9.75.
    this.leaflet = L.map(element, {
      center: options.center,
      zoom: options.zoom,
      minZoom: 3,
      maxZoom: options.maxZoom,
      zoomSnap: 0.25,
      zoomControl: !options.disableDefaultUI,
      attributionControl: false,
    });
    drawBackground(this.leaflet);
  }

  getZoom(): number {
    return this.leaflet.getZoom();
  }

  fitBounds(bounds: Maps.MapBounds, { top, right, bottom, left }: Maps.MapPadding): void {
    const { leaflet } = bounds as LatLngBounds;
    this.leaflet.fitBounds(leaflet, {
      paddingTopLeft: [left, top],
      paddingBottomRight: [right, bottom],
      animate: false,
    });
  }

  addListener(event: keyof typeof leafletEvents, run: () => void): void {
    this.leaflet.on(leafletEvents[event], run);
  }
}

export class LatLngBounds implements Maps.MapBounds {
  readonly leaflet = L.latLngBounds([]);

  extend(position: Maps.MapPosition): this {
    this.leaflet.extend(position);
    return this;
  }
}

export class Size implements Maps.MapSize {
  readonly width: number;
  readonly height: number;

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
  }
}

/** Room around a marker's image, so that a thumb meets it. */
const TOUCH = 10;

export class Marker implements Maps.MapMarker {
  readonly leaflet: L.Marker;

  constructor({ map, position, title, icon }: Maps.MarkerOptions) {
    const { width, height } = icon.scaledSize;
    // The anchor counts from the corner of the padded box. For an image of 32 by 40 it is [26,
    // 50]: the middle of the image's lower edge, moved by TOUCH both ways.
    this.leaflet = L.marker(position, {
      title,
      alt: title,
      icon: L.icon({
        iconUrl: icon.url,
        iconSize: [width, height],
        iconAnchor: [width / 2 + TOUCH, height + TOUCH],
        popupAnchor: [0, -height],
        className: 'map-marker',
      }),
    });
    this.leaflet.on('keydown', ({ originalEvent }) => {
      if (originalEvent.key !== 'Enter' && originalEvent.key !== ' ') return;
      // Keeps the space bar from scrolling the page. The click fired next reaches the listeners
      // from addListener.
      originalEvent.preventDefault();
      this.leaflet.fire('click');
    });
    this.setMap(map);
  }

  setMap(map: Maps.RoadMap | null): void {
    if (map) this.leaflet.addTo((map as Map).leaflet);
    else this.leaflet.remove();
  }

  setPosition(position: Maps.MapPosition): void {
    this.leaflet.setLatLng(position);
  }

  setZIndex(index: number | null): void {
    // Leaflet orders markers by their height on the screen and adds this offset; null returns a
    // marker to that plain order.
    this.leaflet.setZIndexOffset(index ?? 0);
  }

  addListener(event: 'click', run: () => void): void {
    this.leaflet.on(event, run);
  }
}

export class Polyline implements Maps.MapItem {
  readonly #leaflet: L.Polyline;

  constructor({ map, path, strokeColor, strokeWeight, clickable }: Maps.PolylineOptions) {
    this.#leaflet = L.polyline([...path], {
      color: strokeColor,
      weight: strokeWeight,
      interactive: clickable,
    });
    this.setMap(map);
  }

  setMap(map: Maps.RoadMap | null): void {
    if (map) this.#leaflet.addTo((map as Map).leaflet);
    else this.#leaflet.remove();
  }
}

export class InfoWindow implements Maps.InfoWindow {
  readonly #popup: L.Popup;
  readonly #maxWidth: number;
  #anchor?: L.Marker;

  constructor({ content, maxWidth }: Maps.InfoWindowOptions) {
    this.#maxWidth = maxWidth;
    this.#popup = L.popup({
      content,
      closeButton: false,
      closeOnClick: false,
      autoPanPadding: [16, 72],
    });
  }

  open({ map, anchor, shouldFocus }: Parameters<Maps.InfoWindow['open']>[0]): void {
    // Releases the former marker first, or the window would go on following it as well.
    this.close();
    this.#anchor = (anchor as Marker).leaflet;
    this.#anchor.on('move', this.#follow);
    // Its own edges and the room around it are left for the map.
    const width = Math.min(this.#maxWidth, (map as Map).leaflet.getSize().x - 60);
    // The lower limit gives way on narrow maps: with a maxWidth of 400, a map 320 wide leaves 260
    // for both limits, one 375 wide gives 315 and 280.
    Object.assign(this.#popup.options, {
      offset: [0, -32],
      maxWidth: width,
      minWidth: Math.min(width, 280),
    });
    this.#popup.setLatLng(this.#anchor.getLatLng()).openOn((map as Map).leaflet);
    if (shouldFocus) this.#popup.getElement()?.querySelector('button')?.focus();
  }

  close(): void {
    // Has to be asked before the removal, which takes the focus away together with the element.
    // Only then does the marker get it back, so a window closed from elsewhere moves no focus.
    const hadFocus = this.#popup.getElement()?.contains(document.activeElement);
    this.#popup.remove();
    this.#anchor?.off('move', this.#follow);
    if (hadFocus) this.#anchor?.getElement()?.focus();
  }

  /**
   * An arrow function in a field keeps its "this" and stays the same function, which off needs to
   * find what on registered.
   */
  readonly #follow = (): void => {
    if (this.#anchor) this.#popup.setLatLng(this.#anchor.getLatLng());
  };
}
