import type { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { FeedbackService } from './feedback.service';
import { ErrorHandleMode, platformError } from './http-params';
import { OverlayControllers } from './overlay-controllers';

/** Shows a failed call in the mode that its page chose. */
@Service()
export class ResponseHandler {
  private readonly feedback = inject(FeedbackService);
  private readonly controllers = inject(OverlayControllers);

  handleErrors(error: HttpErrorResponse, mode: number = ErrorHandleMode.UNKNOWN): void {
    const text = platformError(error).errorMessage || 'Please Contact System Administrator.';
    if (mode === ErrorHandleMode.SKIP) return;
    if (mode === ErrorHandleMode.ALERT) void this.showAlert(text);
    else void this.feedback.presentToast(text, { color: 'danger' });
  }

  private async showAlert(message: string): Promise<void> {
    const alerts = await this.controllers.alerts();
    const alert = await alerts.create({
      message,
      cssClass: 'app-alert',
      backdropDismiss: false,
      buttons: ['OK'],
    });
    await alert.present();
  }
}
