/** The moment that lies so many days from now, at the given hour. */
export function daysFromNow(days: number, hour = 9): Date {
  const date = new Date();
  date.setDate(date.getDate() + days);
  date.setHours(hour, 0, 0, 0);
  return date;
}

/** A local day as "YYYY-MM-DD", counted from today. */
export const day = (days: number): string => dayOf(daysFromNow(days));

/** The local day of a moment. */
export function dayOf(date: Date): string {
  const two = (value: number) => String(value).padStart(2, '0');
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** How many days from today a day as "YYYY-MM-DD" lies. */
export const daysUntil = (date: string): number =>
  Math.round((new Date(`${date}T09:00`).getTime() - daysFromNow(0).getTime()) / 86_400_000);
