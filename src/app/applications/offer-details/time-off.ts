import { differenceInDates } from '@app/core/calculations';

/**
 * Days such as "01/05/2027,01/04/2027", in their order and with neighbours drawn together: "01/04/2027 -
 * 01/05/2027". A text that holds anything else stays as it is.
 */
export function groupTimeOff(text: string | null | undefined): string {
  const days = (text ?? '').split(',').map((day) => day.trim());
  const moments = new Map(days.map((day) => [day, new Date(day).getTime()]));
  if ([...moments.values()].some(Number.isNaN)) return days.join(', ');
  days.sort((one, other) => (moments.get(one) ?? 0) - (moments.get(other) ?? 0));
  const runs: string[][] = [];
  for (const day of days) {
    const run = runs.at(-1);
    if (run?.[0] && differenceInDates(run[0], day) === run.length) run.push(day);
    else runs.push([day]);
  }
  return runs.map((run) => [...new Set([run[0], run.at(-1)])].join(' - ')).join(', ');
}

/** The first entries alone: two, or three single days. */
export function getSubTimeOff(text: string): string {
  const entries = text.split(',').map((entry) => entry.trim());
  const first = entries.slice(0, 2).join(', ');
  return first.includes('-') ? first : entries.slice(0, 3).join(', ');
}

/** Whether the short form leaves something out. "None" and other words are shown whole. */
export function isLongTimeOff(text: string): boolean {
  return !text.includes('N') && getSubTimeOff(text) !== text;
}
