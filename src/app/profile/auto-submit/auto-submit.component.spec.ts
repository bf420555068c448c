import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { EMPTY } from 'rxjs';
import type { ProfileSummary } from '../profile-summary';
import { ResumeFile } from '../resume-file';
import { AutoSubmitComponent } from './auto-submit.component';

const ready: ProfileSummary = {
  resumeName: 'Resume.pdf',
  references: [1, 2].map((id) => ({
    id,
    firstName: 'Ann',
    lastName: 'Lee',
    title: 'Manager',
    phone: '5550100100',
    facilityNameOrNumber: '12',
  })),
  jobApplicationDTO: {
    startDate: '2100-02-01',
    timeToContact: { value: 'EVENING', label: 'Evening' },
  },
};
const turn = () => new Promise((resolve) => setTimeout(resolve));

/** A card on the quick-apply profile, and the platform behind it. */
function openCard({ isPermitted = true, hasAlerts = true, says = true } = {}) {
  localStorage.clear();
  localStorage.setItem('ACCESS_TOKEN', 'token');
  localStorage.setItem('userInfo', '{"candidateId":17}');
  const router = { url: '/user/profile', events: EMPTY, navigate: vi.fn() };
  const permissions = {
    hasPermission: () => isPermitted,
    hasAgencyPermission: () => hasAlerts,
    hasAutoSubmit: () => isPermitted,
  };
  const alert = { onDidDismiss: () => Promise.resolve({}) };
  const feedback = {
    presentAlert: vi.fn(() => Promise.resolve(alert)),
    presentToast: vi.fn(() => Promise.resolve()),
    ask: vi.fn(() => Promise.resolve(says)),
  };
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: Router, useValue: router },
      { provide: FeedbackService, useValue: feedback },
      { provide: PermissionsService, useValue: permissions },
    ],
  });
  const fixture = TestBed.createComponent(AutoSubmitComponent);
  const place = [new DOMRect()] as unknown as DOMRectList;
  vi.spyOn(fixture.nativeElement as Element, 'getClientRects').mockReturnValue(place);
  fixture.componentRef.setInput('showToggle', true);
  fixture.detectChanges();
  const server = TestBed.inject(HttpTestingController);
  const { summary } = TestBed.inject(ResumeFile);
  const call = async (ending: string) => {
    await turn();
    return server.expectOne(({ url }) => url.endsWith(ending));
  };
  return {
    feedback,
    router,
    call,
    /** The page around it has read the profile. */
    show: (profile: ProfileSummary) => {
      summary.set(profile);
      fixture.detectChanges();
      return fixture.componentInstance.checkSteps();
    },
    answerProfile: async (profile: ProfileSummary) => (await call('/profile')).flush(profile),
    answerSteps: async (skillChecklist: boolean) =>
      (await call('/dashboardcandidatedetails')).flush({
        profileCompletionSteps: { skillChecklist },
      }),
    toggle: (checked: boolean) => {
      const event = new CustomEvent('ionChange', { detail: { checked } });
      (fixture.nativeElement as HTMLElement).querySelector('ion-toggle')?.dispatchEvent(event);
    },
    text: async () => {
      await turn();
      fixture.detectChanges();
      return (fixture.nativeElement as HTMLElement).textContent.replace(/\s+/g, ' ').trim();
    },
  };
}

describe('auto submit', () => {
  it('ends by itself once its steps are incomplete', async () => {
    const { answerSteps, call, feedback, show, text } = openCard();
    const isChecked = show({ ...ready, references: [], autoSubmit: true });
    await answerSteps(true);
    const consent = await call('/submittal/consent');
    expect(consent.request.body).toEqual({ autoSubmit: false });
    consent.flush(null);
    await isChecked;
    expect(await text()).toBe('Auto Submit: OFF');
    expect(feedback.presentToast).toHaveBeenCalledWith(
      'Auto Submit has been turned off. It needs two references.',
    );
  });

  it('outlives a start day that has passed', async () => {
    const { answerSteps, show, text } = openCard();
    const jobApplicationDTO = { ...ready.jobApplicationDTO, startDate: '2020-02-01' };
    const isChecked = show({ ...ready, jobApplicationDTO, autoSubmit: true });
    await answerSteps(true);
    await isChecked;
    expect(await text()).toBe('Auto Submit: ON');
    TestBed.inject(HttpTestingController).expectNone(({ url }) => url.endsWith('/consent'));
  });

  it.each([true, false])(
    'is turned on after a yes, and leads to the alerts, if there are any: %s',
    async (hasAlerts) => {
      const { answerProfile, answerSteps, call, router, show, text, toggle } = openCard({
        hasAlerts,
      });
      await show(ready);
      expect(await text()).toBe('Auto Submit: OFF');
      toggle(true);
      await answerProfile(ready);
      await answerSteps(true);
      (await call('/submittal/consent')).flush(null);
      expect(await text()).toBe('Auto Submit: ON');
      const alerts = [['/user/my-alerts'], expect.anything()];
      expect(router.navigate.mock.calls).toEqual(hasAlerts ? [alerts] : []);
    },
  );

  it('stays off while steps are open, whatever the agency permits', async () => {
    const { answerProfile, answerSteps, feedback, show, text, toggle } = openCard({
      isPermitted: false,
    });
    await show(ready);
    await text();
    toggle(true);
    await answerProfile(ready);
    await answerSteps(false);
    expect(await text()).toBe('Auto Submit: OFF');
    expect(feedback.presentAlert).toHaveBeenCalledWith(
      expect.objectContaining({ header: 'Auto Submit' }),
    );
  });

  it('says nothing of a success when the save fails', async () => {
    const { answerProfile, answerSteps, call, feedback, show, text, toggle } = openCard({
      isPermitted: false,
    });
    await show(ready);
    await text();
    toggle(true);
    await answerProfile(ready);
    await answerSteps(true);
    (await call('/submittal/consent')).flush(null, { status: 500, statusText: 'Down' });
    expect(await text()).toBe('Auto Submit: OFF');
    expect(feedback.presentAlert).not.toHaveBeenCalled();
  });
});
