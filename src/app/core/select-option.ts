/** One row of a pick list. Lists add fields of their own. */
export interface SelectOption {
  readonly label: string;
  /** The id or code that the server knows. */
  readonly value: string | number;
  /** Ticked in the open picker. */
  readonly isChecked?: boolean;
  /** Career fields: their order of display. */
  readonly sortOrder?: number;
  /** Specialties: the profession that each belongs to. */
  readonly professionId?: number;
  /** States: the professions whose compact licence holds there. */
  readonly compactProfessionId?: readonly number[];
  /** Career fields: the licence word in the row of compact states. */
  readonly licenseType?: string;
  /** States: no open job matches the criteria chosen so far. */
  readonly hasNoMatchingJobs?: boolean;
  /** Grouped lists: the group's key. */
  readonly categoryId?: string | number;
}

/** A row of the zip picker; `label` is the zip. */
export interface ZipCodeOption {
  readonly label: string;
  readonly city: string;
  readonly zip: string;
  /** The server's id of the pair of city and zip. */
  readonly zipcodeDataId: number;
}

/** A row of the pickers that search by city or by zip. */
export interface CityZipOption {
  /** "Austin-78701" */
  readonly cityLabel: string;
  /** "78701-Austin" */
  readonly zipLabel: string;
  readonly city: string;
  readonly zip: string;
  readonly zipcodeDataId: number;
}

/** A specialty in a picker grouped by profession; `label` is "profession-specialty". */
export interface ProfessionOption {
  readonly value: string | number;
  readonly label: string;
  readonly professionId: number;
}

export const ticked = (options: readonly SelectOption[]): SelectOption[] =>
  options.map((each) => ({ ...each, isChecked: true }));

/** The option with this value, ticked. */
export const tickedOne = (options: readonly SelectOption[], value: unknown): SelectOption[] =>
  ticked(options.filter((each) => each.value === value));
