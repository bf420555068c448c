/** A city, where the platform knows it so with one of its zips. */
export interface Place {
  readonly city: string;
  readonly zip?: string;
  readonly zipcodeDataId?: number;
}

export interface PlaceOption extends Place {
  /** "Austin-78701" */
  readonly label: string;
}

/** What a sheet needs to find a place. */
export interface PlaceSearch {
  /** What is listed before anything is typed. */
  readonly first: readonly PlaceOption[];
  readonly find: (text: string) => readonly PlaceOption[];
  /** The place that the form holds. */
  readonly chosen: Place | null;
  /** The zips of this city are searched, no others. */
  readonly within?: string | undefined;
  /** Why there is nothing to find at all. */
  readonly emptyBecause?: string | undefined;
}

export function isSamePlace(one: Place, other: Place | null): boolean {
  return one.city === other?.city && (one.zip === undefined || one.zip === other.zip);
}
