import { Service, inject } from '@angular/core';
import { Observable, defer, finalize } from 'rxjs';
import { FeedbackService } from './feedback.service';

/** Shows the loader while a call runs. */
@Service()
export class WaitService {
  private readonly feedback = inject(FeedbackService);

  wrap<T>(request: Observable<T>, message = ''): Observable<T> {
    return defer(() => {
      void this.feedback.presentLoader(message);
      return request.pipe(finalize(() => this.feedback.dismissLoader()));
    });
  }
}
