import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { FeedbackService } from '../feedback/feedback.service';
import { ErrorHandleMode, platformError } from './http-params';

/** Shows a failed call in the mode that its page chose. */
@Service()
export class ResponseHandler {
  private readonly feedback = inject(FeedbackService);

  handleErrors(error: HttpErrorResponse, mode: number = ErrorHandleMode.UNKNOWN): void {
    const text = platformError(error).errorMessage || 'Please Contact System Administrator.';
    if (mode === ErrorHandleMode.SKIP) return;
    if (mode !== ErrorHandleMode.ALERT) {
      void this.feedback.presentToast(text, { color: 'danger' });
      return;
    }
    void this.feedback.presentAlert({
      hiderHeader: true,
      message: text,
      backdropDismiss: false,
      buttons: ['OK'],
    });
  }

  /** For a screen that tells of a failure itself. A lost network and a platform in maintenance are told already. */
  async tell(error: unknown): Promise<void> {
    if (error instanceof HttpErrorResponse && [0, 503].includes(error.status)) return;
    await this.feedback.presentErrorToast({ msg: platformError(error).errorMessage });
  }
}
