/** A record as a form holds it: every field there, null for "none". */
export type Whole<Fields> = {
  readonly [Name in keyof Fields]-?: Exclude<Fields[Name], undefined> | null;
};

/** Only the fields that the form knows, with its own "none" where the record has no value. */
export function fieldsOf<Fields extends object>(none: Fields, record: object): Fields {
  const values = record as Partial<Fields>;
  const names = Object.keys(none) as (keyof Fields)[];
  return Object.fromEntries(names.map((name) => [name, values[name] ?? none[name]])) as Fields;
}
