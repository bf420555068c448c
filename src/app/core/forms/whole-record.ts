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

/** An empty box says "no" of what is new, or was ticked before; of a stored record that was never asked it says nothing. */
export function leaveUnsaid<Fields extends object>(
  fields: Fields,
  stored: object = fields,
): Fields {
  const before = stored as Partial<Fields>;
  const names = Object.keys(fields) as (keyof Fields)[];
  const isUnsaid = (name: keyof Fields) => fields[name] === false && before[name] == null;
  return Object.fromEntries(
    names.map((name) => [name, isUnsaid(name) ? null : fields[name]]),
  ) as Fields;
}
