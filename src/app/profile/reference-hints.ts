import type { GeneralConfigurations } from '@app/core/session/session-records';

/** How many references the agency needs, and what else it says of them; nothing without a number. */
export function referenceHints(configurations: GeneralConfigurations | undefined): string[] {
  const { offeringSpecificReferenceNumber: count, offeringSpecificReferenceMessage: message } =
    configurations ?? {};
  if (!count) return [];
  const hint = `Please provide a minimum of ${count} or more references`;
  return message?.trim() ? [hint, message] : [hint];
}
