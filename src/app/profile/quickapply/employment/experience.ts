/** As it is typed: digits alone. */
interface Experience {
  readonly years: string;
  readonly months: string;
}

/** "5.10" are five years and ten months. Older records hold a number, or the years alone. */
export function toExperience(stored: string | number | null | undefined): Experience {
  if (!stored) return { years: '', months: '' };
  const [years = '', months = '00'] = String(stored).split('.');
  return { years, months };
}

export const toStored = ({ years, months }: Experience): string =>
  `${years || '0'}.${months || '0'}`;
