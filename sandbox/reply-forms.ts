/** Some fifteen years of services answer the app, and each writes the same thing in a way of its own. */
type ReplyForm = (answer: unknown) => unknown;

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
const withoutEmptyLists = everywhere((value) =>
  Array.isArray(value) && value.length === 0 ? null : value,
);

/** What isn't known is left out. */
export const withoutNulls = everywhere((value) =>
  isRecord(value)
    ? Object.fromEntries(Object.entries(value).filter(([, each]) => each !== null))
    : value,
);

/** Rows whose record is gone leave an empty one behind. */
const withEmptyRows: ReplyForm = (answer) => {
  if (answer instanceof Response) return answer;
  const leave = (value: unknown): unknown =>
    Array.isArray(value) && value.some(isRecord) ? [{}, ...(value as unknown[]), null] : value;
  if (!isRecord(answer)) return leave(answer);
  return Object.fromEntries(Object.entries(answer).map(([name, value]) => [name, leave(value)]));
};

const MIDNIGHT = 'T00:00:00.000+0000';

/** A day is a moment: its midnight in Greenwich. */
const withTimes = everywhere((value) => (isDay(value) ? `${value}${MIDNIGHT}` : value));

/** A day is written as people here do: "12/31/2026". */
const withSlashes = everywhere((value) =>
  isDay(value) ? value.replace(/(.*)-(.*)-(.*)/, '$2/$3/$1') : value,
);

const isDay = (value: unknown): value is string =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value);

/** An id is a text, also where a list offers it as a value to choose. */
const withTextIds = everywhere((value) =>
  changeIds(value, (id) => (typeof id === 'number' ? String(id) : id)),
);

/** Whatever form an id or a day was sent out in, the platform takes back. */
export const understood = everywhere((value) => {
  if (typeof value === 'string') return value.replace(MIDNIGHT, '');
  return changeIds(value, (id) =>
    typeof id === 'string' && /^[1-9]\d{0,8}$/.test(id) ? Number(id) : id,
  );
});

function changeIds(value: unknown, change: Change): unknown {
  const changeAll: Change = (id) => (Array.isArray(id) ? id.map(change) : change(id));
  if (Array.isArray(value)) return changeAll(value);
  if (!isRecord(value)) return value;
  const isId = (name: string) =>
    /^ids?$|Ids?$/.test(name) || (name === 'value' && 'label' in value);
  return Object.fromEntries(
    Object.entries(value).map(([name, each]) => [name, isId(name) ? changeAll(each) : each]),
  );
}

/** Lists of jobs that match have names of their own for what a search tells. */
const withBoardNames = everywhere((value) => {
  if (!Array.isArray(value)) return value;
  return (value as unknown[]).map((row) => {
    if (!isRecord(row) || !('scheduledHrsPerWeek' in row)) return row;
    const { signOnBonusDetails: signOnBonus } = row as Record<string, unknown>;
    return { ...row, signOnBonus, signOnBonusDetails: undefined, scheduledHrsPerWeek: undefined };
  });
});

/** What asks most of the app: each service has a hand of its own, and the oldest two write ids as texts. */
export function unfriendliest(answer: unknown, methodAndPath: string): unknown {
  const isOld = /mobile-prn-service|vask-service/.test(methodAndPath);
  const hand = isOld ? [withTextIds, withSlashes] : [withBoardNames, withTimes];
  return [...hand, withEmptyRows, withoutEmptyLists, withoutNulls].reduce(
    (changed: unknown, form) => form(changed),
    answer,
  );
}
