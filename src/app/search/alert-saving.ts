import { newSince, sendOnce } from '@app/core/requests/send-once';
import { firstValueFrom } from 'rxjs';
import type { JobAlertPreference, JobAlertRequest, JobAlertSaveReply } from './job-alert-records';
import type { MyAlertService } from './my-alert.service';

type Id = JobAlertPreference['preferenceId'];

/**
 * Saves one alert, however many tries that takes: the one with the given id, or a new one. A new one that has
 * arrived although its answer was lost is changed by the next try: a second one would be refused for its name.
 */
export function alertSaving(
  alerts: MyAlertService,
): (alert: JobAlertRequest, preferenceId?: Id) => Promise<JobAlertSaveReply> {
  const findNew = newSince(() => firstValueFrom(alerts.getAllSavedAlerts()), 'preferenceId');
  let alert!: JobAlertRequest;
  let preferenceId: Id | undefined;
  const save = sendOnce({
    arrived: async () => (preferenceId === undefined ? findNew() : undefined),
    send: async (arrived) => {
      const known = preferenceId ?? arrived?.preferenceId;
      const request =
        known === undefined
          ? alerts.createNewAlert(alert)
          : alerts.updateJobAlertPreference(known, alert);
      const reply = (await firstValueFrom(request)) as Partial<JobAlertSaveReply> | null;
      const id = reply?.id ?? known ?? (await findNew())?.preferenceId;
      if (id === undefined) throw new Error('Nothing tells which alert was saved.');
      // What the lost answer had to say of the menus is not said again.
      return { id, prnAssociated: arrived !== undefined || reply?.prnAssociated === true };
    },
  });
  return (wanted, id) => {
    alert = wanted;
    preferenceId = id;
    return save();
  };
}
