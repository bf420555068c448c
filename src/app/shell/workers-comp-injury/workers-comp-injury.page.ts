import { Component, inject } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { buildSettings } from '../../../generated/build-settings';

/** Whom to call when somebody is hurt at work. */
@Component({
  selector: 'app-workers-comp-injury',
  imports: [HeaderComponent, IonContent],
  templateUrl: './workers-comp-injury.page.html',
  styleUrl: './workers-comp-injury.page.scss',
})
export class WorkersCompInjuryPage {
  private readonly feedback = inject(FeedbackService);
  private readonly platform = inject(PlatformInfo);

  protected readonly service = buildSettings.injuryServiceName;
  /** As it is dialled: "+1-…". */
  protected readonly hotline = buildSettings.injuryHotline;
  protected readonly shownHotline = this.hotline.replace('+', '');

  /** An Android phone would ask with which app to call: there the person is asked whether to call. */
  protected call(event: Event, number: string): void {
    if (!this.platform.isAndroid) return;
    event.preventDefault();
    void this.feedback.askToCall(number);
  }
}
