import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { buildSettings } from '../../../generated/build-settings';
import { Attribution, type AttributionKeys } from '../device/attribution';
import { DeviceIdentity } from '../device/device-identity';
import type { CandidateJobPreferenceDTO } from '../preference/job-preference';
import { ApiPaths } from '../requests/api-paths';
import { quietOffline } from '../requests/http-params';
import type { AgencyConfiguration } from '../session/session-records';
import { SessionStore } from '../session/session-store';
import { ConfigurationService } from '../settings/configuration.service';
import { environment } from '../settings/environment';
import { PlatformInfo } from '../settings/platform-info';

/**
 * What an event may tell beside its name. Nothing in it says who somebody is: names, addresses, numbers,
 * passwords and whole requests stay out.
 */
export interface AnalyticsEventDetails {
  readonly 'Job Type'?: string;
  readonly 'Facility Name'?: string;
  readonly State?: string;
  readonly City?: string;
  readonly Profession?: string;
  readonly Specialty?: string;
}

/** The kinds of work that somebody looks for: neither where nor for how much, nor what a search is called. */
type SearchedWork = Partial<
  Pick<CandidateJobPreferenceDTO, 'offeringIds' | 'professionIds' | 'specialtyIds' | 'jobTypeIds'>
>;

/** What every event holds. */
interface AnalyticsEventValues {
  readonly deviceId: string;
  readonly timestamp: string;
  readonly environment: string | undefined;
  readonly eventName?: string;
  readonly version: string | undefined;
  readonly platformOs: string;
  readonly searchValue?: SearchedWork;
}

/** Reports to the attribution service what people do, where the agency has switched it on. */
@Service()
export class AppsflyersAnalyticsService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly attribution = inject(Attribution);
  private readonly configuration = inject(ConfigurationService);
  private readonly device = inject(DeviceIdentity);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);

  /** Starts the service with the agency's newest keys. */
  async initializeAppsflyerAnalytics(): Promise<void> {
    if (!this.attribution.isAvailable) return;
    const keys = keysOf(await this.configuration.fetchConfiguration());
    // A failure shows itself with the first event.
    if (keys) await this.attribution.start(keys).catch(() => undefined);
  }

  /** Sent and forgotten: nobody sees when it fails. */
  async logEvent(eventName: string, details?: AnalyticsEventDetails): Promise<void> {
    // Events about a job or a career carry their name only outside.
    const common = await this.createValues(details ? undefined : eventName);
    await this.send(eventName, { ...details, ...common });
  }

  /** An event about what somebody looks for. */
  async logSearchEvent(eventName: string, search: SearchedWork): Promise<void> {
    const { offeringIds, professionIds, specialtyIds, jobTypeIds } = search;
    const searchValue = { offeringIds, professionIds, specialtyIds, jobTypeIds };
    await this.send(eventName, { ...(await this.createValues(eventName)), searchValue });
  }

  private async createValues(eventName?: string): Promise<AnalyticsEventValues> {
    return {
      deviceId: await this.platform.getDeviceId(),
      timestamp: new Date().toISOString(),
      environment: environment.agencyConfig.environment,
      ...(eventName && { eventName }),
      version: (await this.platform.getAppInfo())?.appVersion,
      platformOs: this.platform.platform,
    };
  }

  private async send(eventName: string, values: AnalyticsEventValues): Promise<void> {
    if (!this.attribution.isAvailable || !keysOf(this.session.getAgencyConfig())) return;
    void this.initializeAppsflyerAnalytics();
    try {
      await this.attribution.logEvent(eventName, values);
    } catch (error) {
      await this.reportFailure(eventName, values, error as { code?: string; message?: string });
    }
  }

  private async reportFailure(
    eventName: string,
    values: AnalyticsEventValues,
    error: { readonly code?: string; readonly message?: string },
  ): Promise<void> {
    const { platform, model } = await this.device.getInfo();
    const entry = {
      timestamp: new Date().toISOString(),
      deviceId: values.deviceId,
      eventName,
      errorCode: error.code,
      errorMessage: error.message,
      eventData: JSON.stringify(values),
      osName: platform,
      deviceName: model,
      version: values.version,
      platformOs: values.platformOs,
    };
    const address = this.paths.organization(environment.baseConst_v1, 'logevent');
    this.http.post(address, entry, quietOffline).subscribe({ error: () => undefined });
  }
}

/** None where the agency has it switched off, or where there is no key. */
function keysOf(configuration: AgencyConfiguration | undefined): AttributionKeys | undefined {
  const appID = configuration?.appId || buildSettings.attributionAppId;
  const devKey = configuration?.devKey || buildSettings.attributionDevKey;
  return configuration?.appFlyerEnabled && devKey ? { appID, devKey } : undefined;
}
