/*
 * Turns a hand-written table of cities into two lists that are built once, while the module loads:
 * places with coordinates, and the facilities that stand in them. Ids are not written down but
 * counted from the position in the table: Austin, the third row, becomes place 7003 and its first
 * hospital client 503. Other sample data names such numbers directly, so moving or inserting a row
 * changes what they point to. Looking up a client by id throws when there is none, and a website
 * is derived from the name alone.
 */
import { charting, settings, states, traumaLevels } from './masters.ts';

// prettier-ignore
const map: readonly [city: string, stateCode: string, zip: string, latitude: number, longitude: number, names: string][] = [
  ['Milwaukee', 'WI', '53202', 43.0389, -87.9065, 'Lakeside General Hospital'],
  ['Chicago', 'IL', '60616', 41.8513, -87.6205, 'Northfield Medical Center, Halden Street Clinic'],
  ['Austin', 'TX', '78701', 30.2711, -97.7437, 'Cedar Ridge Community Hospital, Barrow Creek Rehabilitation'],
  ['Denver', 'CO', '80202', 39.7527, -104.9992, 'Saint Brannock Children’s Hospital, Front Range Heart Institute'],
  ['Houston', 'TX', '77004', 29.7243, -95.3634, 'Bayou Bend Medical Center, Marrow Oaks Hospital'],
  ['Dallas', 'TX', '75204', 32.8038, -96.7851, 'Trinity Fork Hospital'],
  ['San Antonio', 'TX', '78205', 29.4241, -98.4936, 'Mission Vale Medical Center'],
  ['Phoenix', 'AZ', '85004', 33.4512, -112.0707, 'Saguaro Valley Hospital, Desert Wren Care Center'],
  ['Tucson', 'AZ', '85719', 32.2464, -110.9489, 'Rincon Hills Hospital'],
  ['Los Angeles', 'CA', '90017', 34.0522, -118.2637, 'Arroyo Grove Medical Center, Pacific Terrace Hospital'],
  ['San Diego', 'CA', '92103', 32.7465, -117.1667, 'Point Corliss Hospital'],
  ['Sacramento', 'CA', '95816', 38.5733, -121.4676, 'Delta Crossing Medical Center'],
  ['Fresno', 'CA', '93721', 36.7378, -119.7871, 'Valley Orchard Hospital'],
  ['Seattle', 'WA', '98104', 47.6036, -122.3256, 'Harbor Pine Medical Center'],
  ['Spokane', 'WA', '99204', 47.6491, -117.4297, 'Inland Falls Hospital'],
  ['Portland', 'OR', '97209', 45.5311, -122.6839, 'Rosewater Medical Center'],
  ['Boise', 'ID', '83702', 43.6322, -116.2052, 'Sawtooth Community Hospital'],
  ['Salt Lake City', 'UT', '84102', 40.7600, -111.8626, 'Wasatch Gate Hospital'],
  ['Las Vegas', 'NV', '89106', 36.1837, -115.1664, 'Red Mesa Medical Center'],
  ['Albuquerque', 'NM', '87102', 35.0820, -106.6480, 'Rio Alto Hospital'],
  ['Minneapolis', 'MN', '55415', 44.9743, -93.2584, 'Mill Bridge Medical Center, North Prairie Care Center'],
  ['Des Moines', 'IA', '50309', 41.5862, -93.6260, 'Three Rivers Hospital'],
  ['Omaha', 'NE', '68102', 41.2628, -95.9336, 'Platte Landing Medical Center'],
  ['Kansas City', 'MO', '64108', 39.0837, -94.5868, 'Crown Hill Hospital'],
  ['Saint Louis', 'MO', '63110', 38.6185, -90.2564, 'Gateway Park Medical Center'],
  ['Oklahoma City', 'OK', '73104', 35.4793, -97.5036, 'Redbud Plains Hospital'],
  ['New Orleans', 'LA', '70112', 29.9562, -90.0778, 'Crescent Bay Medical Center'],
  ['Nashville', 'TN', '37203', 36.1490, -86.7903, 'Cumberland Rise Hospital'],
  ['Memphis', 'TN', '38104', 35.1334, -90.0046, 'Bluff City Children’s Hospital'],
  ['Louisville', 'KY', '40202', 38.2507, -85.7476, 'Ohio Bend Medical Center'],
  ['Birmingham', 'AL', '35233', 33.5065, -86.8003, 'Iron Ridge Hospital'],
  ['Atlanta', 'GA', '30308', 33.7718, -84.3782, 'Peach Hollow Medical Center, Oakmere Surgical Center'],
  ['Jacksonville', 'FL', '32207', 30.2904, -81.6404, 'River Oaks Bay Hospital'],
  ['Orlando', 'FL', '32806', 28.5120, -81.3570, 'Lake Everly Medical Center'],
  ['Tampa', 'FL', '33606', 27.9360, -82.4650, 'Gulf Heron Hospital'],
  ['Miami', 'FL', '33136', 25.7871, -80.2050, 'Palmetto Shore Medical Center'],
  ['Charlotte', 'NC', '28203', 35.2080, -80.8590, 'Piedmont Grove Hospital'],
  ['Raleigh', 'NC', '27607', 35.8013, -78.6880, 'Longleaf Medical Center'],
  ['Charleston', 'SC', '29403', 32.7976, -79.9493, 'Tidewater Point Hospital'],
  ['Richmond', 'VA', '23219', 37.5407, -77.4360, 'James Landing Medical Center'],
  ['Baltimore', 'MD', '21201', 39.2946, -76.6252, 'Chesapeake Row Hospital'],
  ['Philadelphia', 'PA', '19107', 39.9526, -75.1583, 'Schuyler Square Medical Center'],
  ['Pittsburgh', 'PA', '15213', 40.4439, -79.9551, 'Three Bridges Hospital'],
  ['New York', 'NY', '10016', 40.7459, -73.9781, 'Eastmoor Medical Center, Hudson Lantern Hospital'],
  ['Buffalo', 'NY', '14203', 42.8667, -78.8690, 'Niagara Bend Hospital'],
  ['Boston', 'MA', '02118', 42.3388, -71.0733, 'Beacon Wharf Medical Center'],
  ['Portland', 'ME', '04102', 43.6560, -70.2800, 'Casco Light Hospital'],
  ['Columbus', 'OH', '43215', 39.9671, -83.0045, 'Buckeye Commons Hospital'],
  ['Cleveland', 'OH', '44106', 41.5051, -81.6053, 'Erie Garden Medical Center'],
  ['Detroit', 'MI', '48201', 42.3473, -83.0579, 'Straits Medical Center'],
  ['Indianapolis', 'IN', '46202', 39.7840, -86.1600, 'Speedwell Hospital'],
];

/** A city with its zip, known by `zipcodeDataId`, around which distances are counted. */
export const places = map.map(([city, stateCode, zip, latitude, longitude], index) => {
  const state = states.find((each) => each.code === stateCode);
  // This runs while the module loads, so a mistyped code in the table stops everything that
  // imports these places, instead of leaving one of them without a state id.
  if (!state) throw new Error(`There is no state ${stateCode}.`);
  return {
    zipcodeDataId: 7001 + index,
    city,
    zip,
    stateCode,
    stateId: state.value,
    state: state.label,
    latitude,
    longitude,
  };
});

type Place = (typeof places)[number];

/**
 * These two lists must stand above the facilities, which are built as the module loads: a const
 * can't be read before its line has run, while the functions here can be called from further up.
 */
const streets = ['Harbor Drive', 'Prairie Avenue', 'Mesa Road', 'Orchard Way', 'Linden Street'];
const beds = [85, 140, 220, 360, 450, 610];

/**
 * Everything except name and place follows from the index, by remainders over lists of different
 * lengths, so neighbours differ and a facility looks the same in every run. Index 14 gives client
 * 515 at 218 Linden Street: 14 * 137 is 1918, which leaves 118 after 1800, and 14 % 5 picks the
 * fifth street.
 */
function facilityAt(clientName: string, place: Place, index: number) {
  const { city, zip, state, stateCode, stateId } = place;
  // The first round yields exactly one facility for each place, so a higher index means the second
  // one of a city. Moving it 0.04 degrees north and west keeps the two apart on a map and in
  // distances: client 552 lies at 41.8913, -87.6605, not on the point of client 502.
  const acrossTown = index < places.length ? 0 : 0.04;
  // With 51 cities the second round starts at client 552. One more city, even in the last row,
  // would push that whole round up by one.
  return {
    clientId: 501 + index,
    clientName,
    addressLine1: `${100 + ((index * 137) % 1800)} ${streets[index % streets.length]}`,
    city,
    state,
    stateCode,
    stateId,
    zipcode: zip,
    phone: `5550100${501 + index}`,
    latitude: place.latitude + acrossTown,
    longitude: place.longitude - acrossTown,
    beds: beds[index % beds.length] ?? 100,
    settingId: settingOf(clientName),
    traumaLevelId: 1 + (index % traumaLevels.length),
    chartingId: 1 + ((index * 3) % charting.length),
    hasClientImage: true,
  };
}

function settingOf(clientName: string): number {
  // The words are matched with their capitals, and the first match wins. "Oakmere Surgical Center"
  // becomes a clinic, "Desert Wren Care Center" skilled nursing, and a name with none of these
  // words, such as "Front Range Heart Institute", a hospital.
  const label = /Clinic|Surgical/.test(clientName)
    ? 'Clinic'
    : /Care Center|Rehabilitation/.test(clientName)
      ? 'Skilled Nursing'
      : 'Hospital';
  // A label that the settings don't hold falls back to id 1 rather than failing.
  return settings.find((each) => each.label === label)?.value ?? 1;
}

/** The facilities that the agency staffs, from client 501 on: one of every city, then the second ones. */
export const facilities = [0, 1]
  .flatMap((rank) =>
    places.map((place, index) => ({ place, name: map[index]?.[5].split(', ')[rank] })),
  )
  .filter((each): each is { place: Place; name: string } => each.name !== undefined)
  .map(({ name, place }, index) => facilityAt(name, place, index));

/**
 * Taken from the built objects, so a field added in `facilityAt` appears here, and also in the
 * jobs, which spread a facility into themselves.
 */
export type Facility = (typeof facilities)[number];

export const websiteOf = ({ clientName }: Pick<Facility, 'clientName'>): string =>
  `www.${clientName.toLowerCase().replace(/[^a-z]/g, '')}.test`;

/** The facility with this id; the sample data may only name existing ones. */
export function facility(clientId: number): Facility {
  const found = facilities.find((each) => each.clientId === clientId);
  // Throwing here lets callers use the result without checking for undefined.
  if (!found) throw new Error(`There is no facility ${clientId}.`);
  return found;
}
