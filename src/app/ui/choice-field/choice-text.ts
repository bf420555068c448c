import type { OptionList } from '@app/core/preference/job-preference';

/** What a field shows of the options chosen for it. */
export function choiceText(options: OptionList | undefined): string {
  const labels = (options ?? []).map(({ label }) => label);
  return labels.length > 2 ? `${labels.length} selected` : labels.join(', ');
}
