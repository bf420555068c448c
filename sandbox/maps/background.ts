import type { Feature, GeoJsonObject, Geometry } from 'geojson';
import L from 'leaflet';
import { feature, mesh } from 'topojson-client';
import type { GeometryCollection, Topology } from 'topojson-specification';
import atlasFile from 'us-atlas/counties-10m.json' with { type: 'json' };

interface Atlas extends Topology {
  readonly objects: Record<'states' | 'counties', GeometryCollection<{ name: string }>>;
}
const atlas = atlasFile as unknown as Atlas;

/** Land, borders, names and, further in, streets: enough to tell where a marker stands. */
export function drawBackground(map: L.Map): void {
  const pane = 'tilePane';
  // Handed on to each line and area, which the type leaves out.
  const drawing = { pane, renderer: L.canvas({ pane, padding: 0.5 }), interactive: false };
  const draw = (shape: GeoJsonObject, style: L.PathOptions) =>
    L.geoJSON(shape, { ...drawing, style } as L.GeoJSONOptions);
  const { states, counties } = atlas.objects;
  const areas = feature(atlas, states);
  const borders = (of: typeof states) => mesh(atlas, of, (one, other) => one !== other);

  draw(areas, { stroke: false, fillColor: '#f4f5ef', fillOpacity: 1 }).addTo(map);
  fromZoom(map, 7, draw(borders(counties), { color: '#e3e6dc', weight: 1 }));
  draw(borders(states), { color: '#c3cdc6', weight: 1.25 }).addTo(map);
  fromZoom(map, 11, streets());
  fromZoom(map, 5, L.layerGroup(areas.features.map((state) => stateName(state))));
}

function fromZoom(map: L.Map, zoom: number, layer: L.Layer): void {
  const show = () => (map.getZoom() >= zoom ? layer.addTo(map) : layer.remove());
  map.on('zoomend', show);
  show();
}

function stateName(state: Feature<Geometry, { name: string }>): L.Marker {
  const centre = L.geoJSON(state).getBounds().getCenter();
  const icon = L.divIcon({ html: state.properties.name, className: 'map-label', iconSize: [0, 0] });
  return L.marker(centre, { icon, interactive: false, keyboard: false });
}

/** An invented street grid; each step in draws it twice as wide. */
function streets(): L.GridLayer {
  const Streets = L.GridLayer.extend({
    createTile({ z }: L.Coords) {
      const tile = Object.assign(document.createElement('canvas'), { width: 256, height: 256 });
      const pen = tile.getContext('2d');
      if (!pen) return tile;
      const block = 128 / 2 ** (17 - z);
      pen.fillStyle = '#ffffff';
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
