/*
 * Checks when analytics events reach the attribution service, what a search event holds and what
 * happens when sending fails. Each test calls create() with an agency configuration, which resets
 * the shared mocks and builds the service on stubs, then awaits the service and looks at the mock
 * or at the HTTP request.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Attribution } from '../device/attribution';
import { DeviceIdentity } from '../device/device-identity';
import { SessionStore } from '../session/session-store';
import { ConfigurationService } from '../settings/configuration.service';
import { AppsflyersAnalyticsService } from './appsflyers-analytics.service';

describe(AppsflyersAnalyticsService.name, () => {
  // Available throughout, so that the configuration alone decides whether something is sent.
  const attribution = { isAvailable: true, start: vi.fn(), logEvent: vi.fn() };
  const device = {
    getId: () => Promise.resolve('phone-1'),
    getInfo: () => Promise.resolve({ platform: 'ios', model: 'Walk' }),
  };

  // Call it before giving a mock behaviour of its own, because mockReset drops whatever was set
  // earlier.
  function create(configuration: object): AppsflyersAnalyticsService {
    attribution.start.mockReset().mockResolvedValue(undefined);
    attribution.logEvent.mockReset().mockResolvedValue(undefined);
    localStorage.setItem('org', '{"id":5}');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: Attribution, useValue: attribution },
        { provide: DeviceIdentity, useValue: device },
        {
          provide: SessionStore,
          useValue: {
            // The service reads the stored configuration before it sends and fetches a new one
            // before it starts. Both stubs return the same object, so the two checks agree.
            getAgencyConfig: () => configuration,
            getOrganizationInfo: () => ({ id: 5 }),
          },
        },
        {
          provide: ConfigurationService,
          useValue: { fetchConfiguration: () => Promise.resolve(configuration) },
        },
      ],
    });
    return TestBed.inject(AppsflyersAnalyticsService);
  }

  // A key missing from the configuration is looked up in the build settings, so the second row
  // needs a build without one.
  it.each([
    ['the agency has it switched off', { appFlyerEnabled: false, devKey: 'key' }],
    ['there is no key', { appFlyerEnabled: true, devKey: '' }],
  ])('sends nothing while %s', async (_, configuration) => {
    const analytics = create(configuration);
    await analytics.logEvent('get_access');
    // Called by itself too, because logEvent gives up before it would reach the start.
    await analytics.initializeAppsflyerAnalytics();
    expect(attribution.start).not.toHaveBeenCalled();
    expect(attribution.logEvent).not.toHaveBeenCalled();
  });

  it('tells of a search only what kind of work it is for', async () => {
    const analytics = create({ appFlyerEnabled: true, devKey: 'key' });
    const work = { offeringIds: ['NURSING'], professionIds: [1], specialtyIds: [], jobTypeIds: [] };
    // Being a variable and not a literal in the call, this may carry fields that the parameter's
    // type doesn't know. The city, the pay and the name must be gone from what is sent.
    const search = { ...work, cityName: 'Austin', weeklyPay: 2500, alertName: 'Near Mom' };
    await analytics.logSearchEvent('alert_created_or_modified', search);
    const [, values] = attribution.logEvent.mock.lastCall as [string, { searchValue: object }];
    expect(values.searchValue).toEqual(work);
  });

  it('reports an event that could not be sent to the platform', async () => {
    const analytics = create({ appFlyerEnabled: true, devKey: 'key' });
    // The service catches this rejection, so the awaited logEvent still resolves.
    attribution.logEvent.mockRejectedValue({ code: '40', message: 'Network failure' });
    await analytics.logEvent('application_submitted', { City: 'Austin' });
    // The report is posted before logEvent resolves, so the request is already waiting here.
    // expectOne also fails if there were two.
    const { request } = TestBed.inject(HttpTestingController).expectOne({ method: 'POST' });
    expect(request.url).toMatch(/\/v1\/insecure\/organizations\/5\/logevent$/);
    const entry = request.body as { eventData: string };
    expect(entry).toMatchObject({
      eventName: 'application_submitted',
      errorCode: '40',
      errorMessage: 'Network failure',
      osName: 'ios',
    });
    // The values travel as JSON text inside the entry and have to be parsed first. The city stands
    // beside the common values because logEvent spreads both into one object.
    expect(JSON.parse(entry.eventData)).toMatchObject({ City: 'Austin', deviceId: 'phone-1' });
  });
});
