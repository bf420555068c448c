import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { Subject, of, throwError } from 'rxjs';
import { SignedOffers } from './signed-offers';
import { SubmittalService } from './submittal.service';

it('says once that a signed offer is gone, and doesn’t try to accept it again', async () => {
  const errorMessage = 'This offer is no longer available.';
  const refusal = new HttpErrorResponse({ status: 409, error: { errorMessage } });
  const submitSubmittalOffer = vi.fn(() => throwError(() => refusal));
  const tell = vi.fn(() => Promise.resolve());
  const getSubmittalDetails = () => of({ jobSubmittalId: 8, jobId: 9, signed: true });
  TestBed.configureTestingModule({
    providers: [
      { provide: FeedbackService, useValue: { tell } },
      {
        provide: SubmittalService,
        useValue: { answered: new Subject<void>(), getSubmittalDetails, submitSubmittalOffer },
      },
    ],
  });
  const offers = TestBed.inject(SignedOffers);
  const { rest } = offers;
  rest.note(8, true);
  // A sheet on which somebody signs accepts the offer itself.
  vi.useFakeTimers();
  offers.isAtSheet.set(() => true);
  void rest.resume();
  await vi.advanceTimersByTimeAsync(16_000);
  vi.useRealTimers();
  expect(submitSubmittalOffer).not.toHaveBeenCalled();
  offers.isAtSheet.set(() => false);
  await rest.resume();
  await rest.resume();
  expect(submitSubmittalOffer).toHaveBeenCalledOnce();
  expect(tell).toHaveBeenCalledOnce();
  expect(tell).toHaveBeenCalledWith(expect.objectContaining({ message: errorMessage }));
});
