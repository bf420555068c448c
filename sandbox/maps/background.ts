/*
 * Draws the map's backdrop from bundled county shapes and a list of cities. drawBackground puts
 * land and state borders on the map at once and hands county borders, streets and city names to
 * fromZoom, which adds or removes each as the zoom changes. Shapes and names share the pane
 * "land", which has to exist before anything is added to it; the street grid stays in Leaflet's
 * own tile pane above.
 */
import type { GeoJsonObject } from 'geojson';
import L from 'leaflet';
import { feature, mesh } from 'topojson-client';
import type { GeometryCollection, Topology } from 'topojson-specification';
import atlasFile from 'us-atlas/counties-10m.json' with { type: 'json' };
import { cities } from './cities.ts';

interface Atlas extends Topology {
  readonly objects: Record<'states' | 'counties', GeometryCollection>;
}
const atlas = atlasFile as unknown as Atlas;

/** Land, borders, names and, further in, streets: enough to tell where a marker stands. */
export function drawBackground(map: L.Map): void {
  const pane = 'land';
  // Below the streets.
  map.createPane(pane).style.zIndex = '150';
  // Handed on to each line and area, which the type leaves out.
  const drawing = { pane, renderer: L.canvas({ pane, padding: 0.5 }), interactive: false };
  const draw = (shape: GeoJsonObject, style: L.PathOptions) =>
    L.geoJSON(shape, { ...drawing, style } as L.GeoJSONOptions);
  const { states, counties } = atlas.objects;
  // mesh passes the same shape twice for a line that only one area uses. Comparing the two thus
  // drops the coast and keeps the lines between neighbours, each drawn once.
  const borders = (of: typeof states) => mesh(atlas, of, (one, other) => one !== other);

  draw(feature(atlas, states), { stroke: false, fillColor: '#fdfefd', fillOpacity: 1 }).addTo(map);
  fromZoom(map, 7, draw(borders(counties), { color: '#dbe4e1', weight: 1 }));
  draw(borders(states), { color: '#bccac6', weight: 1.25 }).addTo(map);
  fromZoom(map, 11, streets());
  const names = Object.entries(cities).map(([name, place]) => label(name, place));
  fromZoom(map, 5, L.layerGroup(names));
}

function fromZoom(map: L.Map, zoom: number, layer: L.Layer): void {
  const show = () => (map.getZoom() >= zoom ? layer.addTo(map) : layer.remove());
  map.on('zoomend', show);
  // Settles the state for the zoom that the map opens with, as zoomend first comes with a change.
  show();
}

/** A name below its place, where a marker leaves it legible. */
function label(name: string, place: readonly [number, number]): L.Marker {
  const icon = L.divIcon({
    html: name,
    className: 'map-label',
    iconSize: [0, 0],
    iconAnchor: [0, -12],
  });
  return L.marker([...place], { icon, pane: 'land', interactive: false, keyboard: false });
}

/** An invented street grid; each step in draws it twice as wide. */
function streets(): L.GridLayer {
  const Streets = L.GridLayer.extend({
    createTile({ z }: L.Coords) {
      const tile = Object.assign(document.createElement('canvas'), { width: 256, height: 256 });
      const pen = tile.getContext('2d');
      if (!pen) return tile;
      // A block measures 128 pixels at zoom 17, 16 at zoom 14 and 2 at zoom 11. Below 24 only
      // every eighth line is drawn, so zoom 14 shows avenues 128 pixels apart.
      const block = 128 / 2 ** (17 - z);
      pen.fillStyle = '#dfe7e5';
      for (let at = 0, line = 0; at < 256; at += block, line++) {
        const isAvenue = line % 8 === 0;
        const width = isAvenue ? Math.max(2, block / 9) : block / 16;
        if (!isAvenue && block < 24) continue;
        pen.fillRect(at, 0, width, 256);
        pen.fillRect(0, at, 256, width);
      }
      return tile;
    },
  }) as new () => L.GridLayer;
  return new Streets();
}
