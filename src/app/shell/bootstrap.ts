import { bootstrapApplication } from '@angular/platform-browser';
import { startWebTag } from '@app/core/analytics/web-tag';
import { awaitPictures } from '@app/core/device/missing-pictures';
import { joinQuickTaps } from '@app/core/device/quick-taps';
import { followTranslator } from '@app/core/device/translated-page';
import { AppComponent } from './app.component';
import { appConfig } from './app.config';

export async function bootstrap(): Promise<void> {
  joinQuickTaps();
  awaitPictures();
  followTranslator();
  startWebTag();
  await bootstrapApplication(AppComponent, appConfig);
}
