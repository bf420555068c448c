/*
 * Adds the styles, publishes the map classes as google.maps and then calls the function that the
 * script's own address names as its callback.
 */
import leafletStyle from 'leaflet/dist/leaflet.css';
import type { MapsApi } from '../../src/app/core/maps/maps-api.ts';
import ownStyle from './maps.css';
import { InfoWindow, LatLngBounds, Map, Marker, Polyline, Size } from './maps.ts';

const maps: MapsApi = {
  Map,
  Marker,
  InfoWindow,
  Polyline,
  LatLngBounds,
  Size,
  Animation: { DROP: 2 },
};

document.head.append(
  Object.assign(document.createElement('style'), { textContent: leafletStyle + ownStyle }),
);
const page = window as unknown as Record<string, (() => void) | undefined>;
Object.assign(window, { google: { maps } });

/**
 * The browser sets currentScript only during the script's first run, so nothing may be awaited
 * before this.
 */
const { src } = document.currentScript as HTMLScriptElement;
page[new URL(src).searchParams.get('callback') ?? '']?.();
