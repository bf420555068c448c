import { bootstrapApplication } from '@angular/platform-browser';
import { startWebTag } from '@app/core/analytics/web-tag';
import { aimTaps } from '@app/core/device/stray-taps';
import { AppComponent } from './app.component';
import { appConfig } from './app.config';

export async function bootstrap(): Promise<void> {
  aimTaps();
  startWebTag();
  await bootstrapApplication(AppComponent, appConfig);
}
