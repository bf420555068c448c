import { type Day, daysBetween } from '../month-grid/month-days';

export type PickMode = 'single' | 'multi' | 'range';

/** The days held after a tap; a range holds its first and then its last day. */
export function pickDay(mode: PickMode, held: readonly Day[], day: Day): readonly Day[] {
  if (mode === 'single') return [day];
  if (mode === 'multi') {
    return held.includes(day) ? held.filter((each) => each !== day) : [...held, day];
  }
  const [start] = held;
  if (!start || held.length > 1) return [day];
  return day < start ? [day, start] : [start, day];
}

/** Every day that is chosen. */
export function daysHeld(mode: PickMode, held: readonly Day[]): readonly Day[] {
  const [start, end] = held;
  return mode === 'range' && start && end ? daysBetween(start, end) : held;
}
