import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { stopWaiting } from '@app/core/requests/followed';
import { unheard } from '@app/core/requests/send-once';
import { of, Subject, throwError } from 'rxjs';
import { SignedOffers } from './signed-offers';
import { SubmittalService } from './submittal.service';

function offersWith(submittals: object) {
  const tell = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({
    providers: [
      { provide: FeedbackService, useValue: { tell } },
      { provide: SubmittalService, useValue: { answered: new Subject<void>(), ...submittals } },
    ],
  });
  return { offers: TestBed.inject(SignedOffers), tell };
}

it('says once that a signed offer is gone, and doesn’t try to accept it again', async () => {
  const errorMessage = 'This offer is no longer available.';
  const refusal = new HttpErrorResponse({ status: 409, error: { errorMessage } });
  const submitSubmittalOffer = vi.fn(() => throwError(() => refusal));
  const getSubmittalDetails = () => of({ jobSubmittalId: 8, jobId: 9, signed: true });
  const { offers, tell } = offersWith({ getSubmittalDetails, submitSubmittalOffer });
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

it('answers an offer no second time while a late signature accepts it', async () => {
  const arrived = new Subject<string>();
  const offer = { jobSubmittalId: 8, jobId: 9, signed: true, lastAction: '' };
  const getSubmittalDetails = () => of({ ...offer });
  const submitSubmittalOffer = vi.fn(() => arrived);
  const { offers } = offersWith({ getSubmittalDetails, submitSubmittalOffer });
  offers.rest.note(8, true);
  const resumed = offers.rest.resume();
  await vi.waitFor(() => expect(submitSubmittalOffer).toHaveBeenCalled());
  const accepted = offers.answer({ action: 'OFFER_ACCEPTED', note: null }, 8);
  const declined = offers.answer({ action: 'OFFER_DECLINED', note: null }, 8);
  const refusal = expect(declined).rejects.toMatchObject({ status: 409 });
  offer.lastAction = 'OFFER_ACCEPTED';
  arrived.next('');
  await Promise.all([accepted, refusal, resumed]);
  expect(submitSubmittalOffer).toHaveBeenCalledOnce();
});

it('sends no answer for who has tapped "Cancel" while the offer was looked at', async () => {
  const offer = new Subject<object>();
  const submitSubmittalOffer = vi.fn(() => of(''));
  const { offers } = offersWith({ getSubmittalDetails: () => offer, submitSubmittalOffer });
  const accepted = expect(offers.answer({ action: 'OFFER_ACCEPTED', note: null }, 8)).rejects.toBe(
    unheard,
  );
  await vi.waitFor(() => expect(offer.observed).toBe(true));
  stopWaiting();
  offer.next({ jobSubmittalId: 8, jobId: 9 });
  await accepted;
  expect(submitSubmittalOffer).not.toHaveBeenCalled();
});
