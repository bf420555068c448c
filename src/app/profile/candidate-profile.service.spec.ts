import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { WaitService } from '@app/core/feedback/wait.service';
import { emptyProfileMasterData } from '@app/core/profile/profile-master-data';
import { SessionStore } from '@app/core/session/session-store';
import type { Observable } from 'rxjs';
import { CandidateProfileService } from './candidate-profile.service';

describe('the profile of a session', () => {
  const setUp = () => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: WaitService, useValue: { wrap: (request: Observable<unknown>) => request } },
      ],
    });
    localStorage.setItem('userInfo', '{"candidateId":17}');
    const session = TestBed.inject(SessionStore);
    vi.spyOn(session, 'getOrganizationInfo').mockReturnValue({ id: 41, agencyId: 7 });
    const profile = TestBed.inject(CandidateProfileService);
    const platform = TestBed.inject(HttpTestingController);
    const masterData = () => platform.expectOne((request) => request.url.includes('masterdata'));
    return { session, profile, masterData };
  };

  it('fetches the master data once, and again only after a failure or a sign-out', async () => {
    const { session, profile, masterData } = setUp();
    const failed = profile.getDropdownData();
    masterData().flush(null, { status: 500, statusText: 'Error' });
    expect(await failed).toBeUndefined();

    const answers = [profile.getDropdownData(), profile.getDropdownData(true)];
    masterData().flush(emptyProfileMasterData());
    const [first, second] = await Promise.all(answers);
    expect(first).toBeDefined();
    expect(second).toBe(first);

    session.removeTokenDetailsFromStorage();
    void profile.getDropdownData();
    masterData();
  });

  it('leaves nothing to the next person', () => {
    const { session, profile } = setUp();
    profile.setProfileSectionDetails('education', { schoolName: 'Halden College' });
    profile.applyPercentage({
      profilePercentage: 20,
      profileCompletionSteps: { education: true },
      displaySertifiDocumentsSection: true,
      completionNotificationSent: false,
    });
    expect(profile.profileStatus).toMatchObject({ education: true, reference: false });

    session.removeTokenDetailsFromStorage();
    expect(profile.getProfileSectionDetails('education')).toBeNull();
    expect(profile.profileStatus).toEqual({});
    expect(profile.displaySertifiDocumentsSection).toBe(false);
  });
});
