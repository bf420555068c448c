import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { notBegun } from '@app/core/requests/failures';
import { stopWaiting } from '@app/core/requests/followed';
import { of, Subject, throwError } from 'rxjs';
import { acceptance, OfferAnswers } from './offer-answers';
import { termsOf } from './offer-facts';
import { SubmittalService } from './submittal.service';

const read = { jobSubmittalId: 8, jobId: 9, weeklyRate: 2808 };
const terms = termsOf(read);

function offersWith(submittals: object) {
  const tell = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({
    providers: [
      { provide: FeedbackService, useValue: { tell } },
      { provide: SubmittalService, useValue: { answered: new Subject<void>(), ...submittals } },
    ],
  });
  return { offers: TestBed.inject(OfferAnswers), tell };
}

it('says once that a signed offer is gone, and doesn’t try to accept it again', async () => {
  const errorMessage = 'This offer is no longer available.';
  const refusal = new HttpErrorResponse({ status: 409, error: { errorMessage } });
  const submitSubmittalOffer = vi.fn(() => throwError(() => refusal));
  const getSubmittalDetails = () => of({ ...read, signed: true });
  const { offers, tell } = offersWith({ getSubmittalDetails, submitSubmittalOffer });
  const { rest } = offers;
  rest.note(8, { terms });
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

it('accepts no offer by a late signature whose pay has changed since it was read', async () => {
  const submitSubmittalOffer = vi.fn(() => of(''));
  const getSubmittalDetails = () => of({ ...read, signed: true, weeklyRate: 1900 });
  const { offers, tell } = offersWith({ getSubmittalDetails, submitSubmittalOffer });
  offers.rest.note(8, { terms });
  await offers.rest.resume();
  await offers.rest.resume();
  expect(submitSubmittalOffer).not.toHaveBeenCalled();
  const message = 'This offer has changed. Please read it again.';
  expect(tell).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ message }));
});

it.each([
  ['refused', read, 1],
  ['held back, for its pay has changed,', { ...read, weeklyRate: 1900 }, 0],
])('sends no acceptance by itself that was %s at the sheet', async (_, now, times) => {
  const submitSubmittalOffer = vi.fn(() =>
    throwError(() => new HttpErrorResponse({ status: 409 })),
  );
  const getSubmittalDetails = () => of({ ...now, signed: true });
  const { offers, tell } = offersWith({ getSubmittalDetails, submitSubmittalOffer });
  offers.rest.note(8, { terms });
  await expect(offers.answer(acceptance, 8, terms)).rejects.toMatchObject({ status: 409 });
  await offers.rest.resume();
  expect(submitSubmittalOffer).toHaveBeenCalledTimes(times);
  expect(tell).not.toHaveBeenCalled();
});

it('accepts no offer by late signatures while its contract, still unsigned, is taken back', async () => {
  vi.useFakeTimers();
  const submitSubmittalOffer = vi.fn(() => of(''));
  const documents = [{ credentialName: 'Handbook', signed: true }];
  const { offers } = offersWith({
    getSubmittalDetails: () => of(read),
    getOnboardingDocuments: () => of({ onBoardingDocumentDetailsDTOS: documents }),
    submitSubmittalOffer,
  });
  vi.spyOn(offers, 'hasDocuments').mockReturnValue(true);
  offers.rest.note(8, { terms, documents: ['Contract', 'Handbook'] });
  const visit = async () => {
    void offers.rest.resume();
    await vi.advanceTimersByTimeAsync(20_000);
  };
  await visit();
  expect(submitSubmittalOffer).not.toHaveBeenCalled();
  documents.push({ credentialName: 'Contract', signed: true });
  await visit();
  vi.useRealTimers();
  expect(submitSubmittalOffer).toHaveBeenCalledOnce();
});

it('answers an offer no second time while a late signature accepts it', async () => {
  const arrived = new Subject<string>();
  const offer = { ...read, signed: true, lastAction: '' };
  const getSubmittalDetails = () => of({ ...offer });
  const submitSubmittalOffer = vi.fn(() => arrived);
  const { offers } = offersWith({ getSubmittalDetails, submitSubmittalOffer });
  offers.rest.note(8, { terms });
  const resumed = offers.rest.resume();
  await vi.waitFor(() => expect(submitSubmittalOffer).toHaveBeenCalled());
  const accepted = offers.answer(acceptance, 8, terms);
  const declined = offers.answer({ action: 'OFFER_DECLINED', note: null }, 8, terms);
  const refusal = expect(declined).rejects.toMatchObject({ status: 409 });
  offer.lastAction = 'OFFER_ACCEPTED';
  arrived.next('');
  await Promise.all([accepted, refusal, resumed]);
  expect(submitSubmittalOffer).toHaveBeenCalledOnce();
});

it.each([
  ['the offer can’t be read', (offer: Subject<object>) => offer.error(new Error('Bad gateway'))],
  ['somebody has tapped "Cancel" meanwhile', stopWaiting],
])('has sent nothing where %s, and says so', async (_, end) => {
  const offer = new Subject<object>();
  const submitSubmittalOffer = vi.fn(() => of(''));
  const { offers } = offersWith({ getSubmittalDetails: () => offer, submitSubmittalOffer });
  const accepted = expect(offers.answer(acceptance, 8, terms)).rejects.toBe(notBegun);
  await vi.waitFor(() => expect(offer.observed).toBe(true));
  end(offer);
  offer.next(read);
  await accepted;
  expect(submitSubmittalOffer).not.toHaveBeenCalled();
  expect(offers.answer.isUnsure()).toBe(false);
});
