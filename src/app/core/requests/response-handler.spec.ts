import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from '../feedback/feedback.service';
import { gaveUp, unheard } from './failures';
import { ResponseHandler } from './response-handler';

const refusal = new HttpErrorResponse({ status: 409, error: { errorMessage: 'Taken.' } });

it.each([
  ['a refusal goes after its time', refusal, { duration: 5000 }],
  ['what nobody can tell stays', unheard, {}],
  ['what the person has given up stays', gaveUp, {}],
])('Of what was sent, %s', async (_, error, duration) => {
  const presentErrorToast = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({
    providers: [{ provide: FeedbackService, useValue: { presentErrorToast } }],
  });
  await TestBed.inject(ResponseHandler).tellUnsent(error, { duration: 5000 });
  expect(presentErrorToast).toHaveBeenCalledExactlyOnceWith({
    msg: expect.any(String) as string,
    ...duration,
  });
});
