import type { SchemaPath } from '@angular/forms/signals';
import { formatDate, getDate } from '@app/core/calculations';
import { judge } from '@app/core/forms/form-rules';

/** "YYYY-MM-DD" of a stored day or one typed as "MM/DD/YYYY"; none where the calendar has no such day. */
export function toDay(text: string | null | undefined): string | null {
  return formatDate(getDate(text));
}

/** Somebody born on it can be alive. */
export function isBirthday(text: string, today: Date): boolean {
  const day = toDay(text);
  return day !== null && day >= '1900-01-01' && day < formatDate(today);
}

/** For a birthday that is typed; it may be left out. */
export function birthdayRule(path: SchemaPath<string | null>): void {
  judge(path, ({ value }) => {
    const text = value();
    if (!text || isBirthday(text, new Date())) return undefined;
    return { kind: 'birthday', message: 'Invalid date. Please enter a past day as MM/DD/YYYY.' };
  });
}

/** The digits of a number typed as "(512) 555-0199"; one of another form, as from abroad, stays as it came. */
export function toPhone(text: string | null): string | null {
  return text && /^\(\d{3}\) \d{3}-\d{4}$/.test(text) ? text.replace(/\D/g, '') : text;
}
