/**
 * The rows of a list. Where there are none, the platform answers with an empty list, with nothing at all or with
 * a record that holds nothing.
 */
export function rowsOf<Row>(reply: readonly Row[] | null | undefined): readonly Row[] {
  return Array.isArray(reply) ? (reply as readonly Row[]) : [];
}
