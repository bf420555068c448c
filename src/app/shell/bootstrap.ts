import { bootstrapApplication } from '@angular/platform-browser';
import { startWebTag } from '@app/core/analytics/web-tag';
import { dropStrayTaps } from '@app/core/device/stray-taps';
import { AppComponent } from './app.component';
import { appConfig } from './app.config';

export async function bootstrap(): Promise<void> {
  dropStrayTaps();
  startWebTag();
  await bootstrapApplication(AppComponent, appConfig);
}
