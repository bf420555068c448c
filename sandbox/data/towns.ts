import { places } from './facilities.ts';
import { states } from './masters.ts';
import { canadianTowns, provinces } from './provinces.ts';

/** A zip and its city: where people live, and the middle of what they search around. */
export interface Town {
  readonly zipcodeDataId: number;
  readonly city: string;
  readonly zip: string;
  readonly stateCode: string;
  readonly stateId: number;
  readonly latitude: number;
  readonly longitude: number;
}

/** States without a facility have their towns too. */
const furtherTowns: readonly [
  city: string,
  stateCode: string,
  zip: string,
  latitude: number,
  longitude: number,
][] = [
  ['Anchorage', 'AK', '99501', 61.22, -149.87],
  ['Little Rock', 'AR', '72201', 34.75, -92.28],
  ['Hartford', 'CT', '06103', 41.77, -72.67],
  ['Wilmington', 'DE', '19801', 39.74, -75.55],
  ['Washington', 'DC', '20001', 38.91, -77.02],
  ['Honolulu', 'HI', '96813', 21.31, -157.85],
  ['Wichita', 'KS', '67202', 37.69, -97.34],
  ['Jackson', 'MS', '39201', 32.29, -90.18],
  ['Billings', 'MT', '59101', 45.77, -108.5],
  ['Manchester', 'NH', '03101', 42.99, -71.47],
  ['Newark', 'NJ', '07102', 40.74, -74.17],
  ['Fargo', 'ND', '58102', 46.92, -96.83],
  ['Providence', 'RI', '02903', 41.82, -71.41],
  ['Sioux Falls', 'SD', '57104', 43.55, -96.73],
  ['Pleasanton', 'TX', '78064', 28.97, -98.48],
  ['Katy', 'TX', '77493', 29.83, -95.83],
  ['Burlington', 'VT', '05401', 44.48, -73.22],
  ['Charleston', 'WV', '25301', 38.35, -81.63],
  ['Cheyenne', 'WY', '82001', 41.14, -104.8],
];

/** Zips alone in their city, with ids from the first one on. */
const alone = (list: typeof furtherTowns, firstId: number): Town[] =>
  list.map(([city, stateCode, zip, latitude, longitude], index) => ({
    zipcodeDataId: firstId + index,
    city,
    zip,
    stateCode,
    stateId: [...states, ...provinces].find(({ code }) => code === stateCode)?.value ?? 0,
    latitude,
    longitude,
  }));

/** Cities with a facility have a handful of zips, the facility's own first. */
const districts = places.flatMap((place) =>
  Array.from({ length: 6 }, (_, index) => ({
    ...place,
    zipcodeDataId: index === 0 ? place.zipcodeDataId : place.zipcodeDataId * 10 + index,
    zip: String(Number(place.zip) + index).padStart(5, '0'),
  })),
);

export const towns: readonly Town[] = [
  ...districts,
  ...alone(furtherTowns, 7801),
  ...alone(canadianTowns, 7901),
];

interface Point {
  readonly latitude: number;
  readonly longitude: number;
}

/** Miles between two points on the globe. */
export function distance(from: Point, to: Point): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const [a, b] = [radians(from.latitude), radians(to.latitude)];
  const cosine =
    Math.sin(a) * Math.sin(b) +
    Math.cos(a) * Math.cos(b) * Math.cos(radians(from.longitude - to.longitude));
  return Math.round(3959 * Math.acos(Math.min(1, cosine)));
}
