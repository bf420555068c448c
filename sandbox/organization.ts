import { type Call, Refusal, type Routes } from './service.ts';

const organization = '/orviamobile-api/v1/insecure/organizations/:organization';
const platforms = ['ios', 'android', 'ionic'];

/** What the app asks before anybody has signed in: the agency's record, switches and permissions. */
export const organizationRoutes: Routes = {
  // The one call that names the agency by its code; all others by the id in this reply.
  [`GET ${organization}`]: ({ world, params }) => {
    const { organization } = world.agency;
    if (params.organization !== organization.code) {
      throw new Refusal(404, 'organization.not.found', 'This organization is not known.');
    }
    return organization;
  },
  [`GET ${organization}/configurations`]: ({ world, query }) => {
    if (!platforms.includes(query.platform ?? '')) {
      throw new Refusal(400, 'platform.unknown', 'The platform is not known.');
    }
    return world.agency.configuration;
  },
  [`GET ${organization}/permissions`]: ({ world }) => world.agency.permissions,

  'PATCH /orviamobile-api/v5/insecure/organizations/:organization/preferences': ({
    world,
    body,
  }: Call<{ deviceId: string; fcmRegistrationId?: string; candidateId?: number }>) => {
    const device = world.device(body.deviceId);
    device.fcmRegistrationId = body.fcmRegistrationId;
    device.candidateId = body.candidateId;
  },
  [`PUT ${organization}/badge/reset`]: ({ world, body }: Call<{ fcmId: string }>) => {
    for (const device of world.devices.values()) {
      if (device.fcmRegistrationId === body.fcmId) device.badgeCount = 0;
    }
  },
};
