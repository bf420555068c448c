import { newSince } from '@app/core/requests/new-since';
import { readNewest } from '@app/core/requests/over-newest';
import { type Sending, sendOnce } from '@app/core/requests/send-once';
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
  preferenceId?: Id,
): Sending<JobAlertSaveReply, [alert: JobAlertRequest]> {
  const find = newSince({
    load: () => firstValueFrom(alerts.getAllSavedAlerts()),
    idOf: (alert: JobAlertPreference) => alert.preferenceId,
    own: preferenceId,
  });
  // Nothing that is changed here pauses an alert, but another device may have done so.
  const isActive = async (id: Id) =>
    (await readNewest(alerts.getPrefenenceById(id)))?.active ?? true;
  return sendOnce<JobAlertSaveReply, JobAlertPreference, [alert: JobAlertRequest]>({
    arrived: find,
    send: async (arrived, alert) => {
      const known = preferenceId ?? arrived?.preferenceId;
      const request =
        known === undefined
          ? alerts.createNewAlert(alert)
          : alerts.updateJobAlertPreference(known, { ...alert, active: await isActive(known) });
      const reply = (await firstValueFrom(request)) as Partial<JobAlertSaveReply> | null;
      const id = reply?.id ?? known ?? (await find())?.preferenceId;
      if (id === undefined) throw new Error('Nothing tells which alert was saved.');
      // What the lost answer had to say of the menus is not said again.
      const isRepeated = preferenceId === undefined && arrived !== undefined;
      return { id, prnAssociated: isRepeated || reply?.prnAssociated === true };
    },
  });
}
