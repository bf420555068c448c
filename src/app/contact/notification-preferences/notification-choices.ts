import type {
  NotificationPreferences,
  NotificationPreferencesRequest,
} from '@app/core/api/notification-records';

type Choices = Omit<NotificationPreferences, 'notificationPrefMessage'>;

/** Before a candidate has chosen anything. */
export const FIRST_CHOICES: Choices = {
  assignmentUpdates: false,
  assignmentEmailUpdates: false,
  submittalUpdates: false,
  submittalEmailUpdates: false,
  complianceUpdates: true,
  complianceEmailUpdates: true,
  profileUpdates: true,
  profileEmailUpdates: true,
  jobMatchingUpdates: false,
  daily: null,
  shiftMatchingUpdates: false,
  prndaily: null,
  perDiemUpdates: false,
  perDiemEmailUpdates: false,
};

/** What the screen shows of a stored record; a new phone has none. */
export function toChoices(stored: NotificationPreferences | null, isPerDiem: boolean): Choices {
  const known = Object.entries(FIRST_CHOICES).map(([name, first]) => {
    return [name, stored?.[name as keyof Choices] ?? first];
  });
  const choices = Object.fromEntries(known) as unknown as Choices;
  return withFrequencies({ ...choices, ...(isPerDiem ? {} : NO_PER_DIEM) });
}

const NO_PER_DIEM = {
  shiftMatchingUpdates: false,
  perDiemUpdates: false,
  perDiemEmailUpdates: false,
};

/** News of matches come daily or weekly; none come at no time. */
function withFrequencies(choices: Choices): Choices {
  return {
    ...choices,
    daily: choices.jobMatchingUpdates ? choices.daily === true : null,
    prndaily: choices.shiftMatchingUpdates ? choices.prndaily === true : null,
  };
}

/** Nearly everything off. */
export function resetChoices(isPerDiem: boolean): Choices {
  const off = Object.keys(FIRST_CHOICES).map((name) => [name, false]);
  return {
    ...(Object.fromEntries(off) as unknown as Choices),
    daily: null,
    perDiemUpdates: isPerDiem,
    shiftMatchingUpdates: isPerDiem,
    prndaily: isPerDiem ? true : null,
  };
}

/** In the platform's order. */
export function toRequest(
  choices: Choices,
  device: Pick<NotificationPreferencesRequest, 'fcmRegistrationId' | 'searchRequest'>,
): NotificationPreferencesRequest {
  return { ...withFrequencies(choices), ...device };
}
