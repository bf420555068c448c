/*
 * Checks that unlocking a facility is judged by the HTTP status and not by the form of the body:
 * the same plain text is sent back with 200 and with 409, and only the first may reach the
 * subscriber as a value.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { SessionStore } from '@app/core/session/session-store';
import { FacilityService } from './facility.service';

describe('unlocking a facility', () => {
  it.each([
    { reply: 'words instead of JSON', status: 200, unlocked: true },
    { reply: 'a refusal', status: 409, unlocked: false },
  ])('answered with $reply', ({ status, unlocked }) => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    vi.spyOn(TestBed.inject(SessionStore), 'getUserInfo').mockReturnValue({ candidateId: 501 });
    const done = vi.fn();
    const failed = vi.fn();
    TestBed.inject(FacilityService).unlockShift(31, 12).subscribe({ next: done, error: failed });

    const request = TestBed.inject(HttpTestingController).expectOne(() => true);
    // "Done." is not valid JSON, so a request made with the default JSON response type would fail
    // here even with status 200.
    request.flush('Done.', { status, statusText: 'As it is' });
    expect(done).toHaveBeenCalledTimes(unlocked ? 1 : 0);
    expect(failed).toHaveBeenCalledTimes(unlocked ? 0 : 1);
  });
});
