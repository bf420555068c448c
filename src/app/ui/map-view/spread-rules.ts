import type { MapPosition } from '@app/core/maps/maps-api';

interface Point {
  readonly x: number;
  readonly y: number;
}

/** Room between the feet of two spread markers, a little more than a marker is high. */
const ROOM = 44;

/** Where a place lies on the whole world's map (Web Mercator), in pixels at this zoom. */
export function toPixels({ lat, lng }: MapPosition, zoom: number): Point {
  const size = 256 * 2 ** zoom;
  const sine = Math.sin((lat * Math.PI) / 180);
  return {
    x: size * (0.5 + lng / 360),
    y: size * (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)),
  };
}

export function fromPixels({ x, y }: Point, zoom: number): MapPosition {
  const size = 256 * 2 ** zoom;
  const lat = Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / size)));
  return { lat: (lat * 180) / Math.PI, lng: (x / size - 0.5) * 360 };
}

export function distance(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}

/** Where each of `count` markers goes, seen from their common place: rings that grow outward. */
export function spreadOffsets(count: number): readonly Point[] {
  const offsets: Point[] = [];
  for (let ring = 1; offsets.length < count; ring++) {
    const left = count - offsets.length;
    const radius = ROOM * (ring + 0.2);
    const places = Math.min(left, Math.floor(Math.PI / Math.asin(ROOM / 2 / radius)));
    for (let place = 0; place < places; place++) {
      const angle = (2 * Math.PI * place) / places + (ring % 2 ? 0 : Math.PI / places);
      offsets.push({ x: radius * Math.sin(angle), y: -radius * Math.cos(angle) });
    }
  }
  return offsets;
}
