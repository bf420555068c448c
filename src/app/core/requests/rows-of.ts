import { isoDay } from '../calculations';

// Not every service of the platform writes the same thing alike. These make of a reply what a screen can show.

/**
 * The rows of a list. Where there are none, the platform answers with an empty list, with nothing at all or with
 * a record that holds nothing; such rows are none either. Whatever else is no list fails, for nobody knows then
 * what there is.
 */
export function rowsOf<Row>(reply: readonly Row[] | null | undefined): Row[] {
  if (holdsNothing(reply)) return [];
  if (!Array.isArray(reply))
    throw new TypeError('The platform answered with something else than a list.');
  return (reply as readonly Row[]).filter((row) => !holdsNothing(row));
}

/** The same where a row that lacks one of these fields can't be shown or opened: it is left out. */
export function rowsWith<Row>(
  ...fields: readonly (keyof Row)[]
): (reply: readonly Row[] | null | undefined) => Row[] {
  return (reply) => rowsOf(reply).filter((row) => fields.every((field) => row[field] != null));
}

/** The rows with these of their days as "2026-12-01", so that they can be compared. */
export function withDays<Row extends object>(
  ...fields: readonly (keyof Row)[]
): (rows: readonly Row[]) => Row[] {
  const daysOf = (row: Row) =>
    fields.flatMap((name) => {
      const day = row[name];
      return typeof day === 'string' ? [[name, isoDay(day)]] : [];
    });
  return (rows) => rows.map((row) => ({ ...row, ...Object.fromEntries(daysOf(row)) }) as Row);
}

/**
 * A record with lists or facts in it, each of which may be missing: what comes as null or holds nothing is missing
 * as well. Whatever is no record fails.
 */
export function recordOf<Reply extends object>(reply: Reply | null | undefined): Known<Reply> {
  const facts = Object.entries(reply ? neededRecord(reply) : {});
  const known = facts.filter(([, value]) => Array.isArray(value) || !holdsNothing(value));
  return Object.fromEntries(known) as Known<Reply>;
}

type Known<Reply> = { readonly [Name in keyof Reply]?: Exclude<Reply[Name], null> };

/** A record without which a screen has nothing to show, as it came. Its lists have no empty rows. */
export function neededRecord<Reply extends object>(reply: Reply | null | undefined): Reply {
  if (typeof reply !== 'object' || reply === null || Array.isArray(reply)) {
    throw new TypeError('The platform answered with something else than a record.');
  }
  const facts = Object.entries(reply).map(([name, value]) => [
    name,
    Array.isArray(value) ? rowsOf(value) : (value as unknown),
  ]);
  return Object.fromEntries(facts) as Reply;
}

function holdsNothing(value: unknown): boolean {
  if (value == null || value === '') return true;
  return typeof value === 'object' && Object.keys(value).length === 0;
}

type Told<Fields> = { [Name in keyof Fields]?: NonNullable<Fields[Name]> };

/** A field without a value says nothing against that of another record. */
export function told<Fields extends object>(fields: Fields): Told<Fields> {
  const set = Object.entries(fields).filter(([, value]) => value != null && value !== '');
  return Object.fromEntries(set) as Told<Fields>;
}
