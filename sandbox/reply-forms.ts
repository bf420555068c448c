/** Some fifteen years of services answer the app, and each writes the same thing in a way of its own. */
export type ReplyForm = (answer: unknown) => unknown;

type Change = (value: unknown) => unknown;

/** Applies the change to all that an answer holds, from the inside out. */
function everywhere(change: Change): ReplyForm {
  const apply = (value: unknown): unknown => {
    if (Array.isArray(value)) return change(value.map(apply));
    if (typeof value !== 'object' || value === null) return change(value);
    const fields = Object.entries(value).map(([name, each]) => [name, apply(each)] as const);
    return change(Object.fromEntries(fields));
  };
  // A file, or an answer that is written out already, stays as it is.
  return (answer) => (answer instanceof Response ? answer : apply(answer));
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Nothing stands where a list would be empty. */
export const withoutEmptyLists = everywhere((value) =>
  Array.isArray(value) && value.length === 0 ? null : value,
);

/** What isn't known is left out. */
export const withoutNulls = everywhere((value) =>
  isRecord(value)
    ? Object.fromEntries(Object.entries(value).filter(([, each]) => each !== null))
    : value,
);

/** Rows whose record is gone leave an empty one behind. */
export const withEmptyRows: ReplyForm = (answer) => {
  if (answer instanceof Response) return answer;
  const leave = (value: unknown): unknown =>
    Array.isArray(value) && value.some(isRecord) ? [{}, ...(value as unknown[]), null] : value;
  if (!isRecord(answer)) return leave(answer);
  return Object.fromEntries(Object.entries(answer).map(([name, value]) => [name, leave(value)]));
};

/** A day is a moment: its midnight in Greenwich. */
export const withTimes = everywhere((value) =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value)
    ? `${value}T00:00:00.000+0000`
    : value,
);

/** The one that asks most of the app. */
export const unfriendliest: ReplyForm = (answer) =>
  [withTimes, withEmptyRows, withoutEmptyLists, withoutNulls].reduce(
    (changed: unknown, form) => form(changed),
    answer,
  );
