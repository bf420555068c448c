/** With the value, or without it where it was there. */
export function toggled<Value>(values: ReadonlySet<Value>, value: Value): ReadonlySet<Value> {
  const others = new Set(values);
  if (!others.delete(value)) others.add(value);
  return others;
}
