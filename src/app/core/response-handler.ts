import type { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { FeedbackService } from './feedback.service';
import { ErrorHandleMode, type PlatformError } from './http-params';

/** Shows a failed call in the mode that its page chose. */
@Service()
export class ResponseHandler {
  private readonly feedback = inject(FeedbackService);
  private readonly alerts = inject(AlertController);

  handleErrors(error: HttpErrorResponse, mode: number = ErrorHandleMode.UNKNOWN): void {
    const body = error.error as PlatformError | null;
    const text = body?.errorMessage || 'Please Contact System Administrator.';
    if (mode === ErrorHandleMode.SKIP) return;
    if (mode === ErrorHandleMode.ALERT) void this.showAlert(text);
    else void this.feedback.presentToast(text, { color: 'danger' });
  }

  private async showAlert(message: string): Promise<void> {
    const alert = await this.alerts.create({
      message,
      cssClass: 'app-alert',
      backdropDismiss: false,
      buttons: ['OK'],
    });
    await alert.present();
  }
}
