import type { JobPreferenceSaveRequest } from '../src/app/core/preference/job-preference.ts';
import { type Call, done, nothing, type Routes } from './service.ts';

/** What a saved preference comes back as; nothing while none is saved. */
const saved = ({ searchRequest, schedulerJson }: JobPreferenceSaveRequest) => ({
  searchRequest: searchRequest ?? '{}',
  schedulerJson: schedulerJson ?? '{}',
});

/** What a candidate, or a visitor's device, looks for. */
export const preferenceRoutes: Routes = {
  'GET /orviamobile-api/v3/candidates/:candidate/jobs/preferences': ({ candidate }) =>
    candidate.preference ?? nothing(),

  // `notify` is always false here and says nothing: the candidate's notifications stay as they were.
  'POST /orviamobile-api/v3/candidates/:candidate/preference': ({
    candidate,
    body,
  }: Call<JobPreferenceSaveRequest>) => {
    candidate.preference = saved(body);
    return done();
  },

  'GET /orviamobile-api/v2/insecure/organizations/:organization/devices/:device/jobs/preferences':
    ({ world, params }) => world.device(params.device ?? '').preference ?? nothing(),

  'POST /orviamobile-api/v2/insecure/organizations/:organization/jobs/preferences': ({
    world,
    body,
  }: Call<JobPreferenceSaveRequest>) => {
    const device = world.device(body.deviceId ?? '');
    device.preference = saved(body);
    device.notify = body.notify ?? false;
    return done();
  },
};
