import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import type { JobAlertRequest } from './job-alert-records';
import { MyAlertService } from './my-alert.service';

const alert: JobAlertRequest = {
  alertName: 'Nights in Texas',
  active: true,
  frequencyId: 2,
  prnPreference: false,
  candidateJobPreferenceDTO: {},
  searchRequest: '{}',
};

describe('saving a job alert', () => {
  const setUp = () => {
    const presentToast = vi.fn(() => Promise.resolve());
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: FeedbackService, useValue: { presentToast } },
      ],
    });
    const platform = TestBed.inject(HttpTestingController);
    return { alerts: TestBed.inject(MyAlertService), platform, presentToast };
  };

  it.each([
    {
      by: 'a candidate',
      isFromRegistrationScreen: false,
      errorCode: 'alert.name.exists',
      toasts: 1,
    },
    { by: 'a candidate', isFromRegistrationScreen: false, errorCode: 'server.error', toasts: 0 },
    {
      by: 'registration',
      isFromRegistrationScreen: true,
      errorCode: 'alert.name.exists',
      toasts: 0,
    },
  ])('by $by, refused with $errorCode, fails with $toasts toasts', (row) => {
    const { alerts, platform, presentToast } = setUp();
    const failed = vi.fn();
    alerts.createNewAlert(alert, row).subscribe({ error: failed });
    const body = { errorCode: row.errorCode, errorMessage: 'You have this alert.' };
    platform.expectOne(() => true).flush(body, { status: 409, statusText: 'Conflict' });
    expect(failed).toHaveBeenCalledOnce();
    expect(presentToast).toHaveBeenCalledTimes(row.toasts);
  });

  it('goes on when the screen that asked for it closes', () => {
    const { alerts, platform } = setUp();
    alerts.updateJobAlertPreference(701, alert).subscribe().unsubscribe();
    expect(platform.expectOne(() => true).cancelled).toBe(false);
  });
});
