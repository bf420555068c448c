import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { GlobalService } from '@app/core/global.service';
import { SessionStore } from '@app/core/session/session-store';
import { WelcomeService } from '@app/core/session/welcome.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { SlideComponent, SlidesComponent } from '@app/ui/slides/slides.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** Which candidates have been through the tour on this device. */
const WALKED = 'isWalkThrough';

/** The app in four pictures, on the way to the dashboard or to per-diem work. */
@Component({
  selector: 'app-walk-through',
  imports: [IonContent, IonHeader, IonToolbar, SlideComponent, SlidesComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <button type="button" class="app-link" (click)="skipWalkThrough()">
          {{ sliderIndex() === iconFiles.length - 1 ? 'Done' : 'Skip' }}
        </button>
      </ion-toolbar>
    </ion-header>
    <ion-content [scrollY]="false">
      <app-slides label="Tour" [(activeIndex)]="sliderIndex">
        @for (icon of iconFiles; track icon.src) {
          <app-slide><img [src]="icon.src" [alt]="icon.text" /></app-slide>
        }
      </app-slides>
    </ion-content>
  `,
  styles: `
    .app-link {
      display: block;
      margin-inline: auto var(--app-space-2);
    }

    app-slides,
    img {
      width: 100%;
      height: 100%;
    }

    img {
      object-fit: contain;
    }
  `,
})
export class WalkThroughPage {
  private readonly global = inject(GlobalService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly welcome = inject(WelcomeService);

  protected readonly iconFiles = [
    { src: '/assets/img-wlk-thr-1.png', text: 'Find your next job' },
    { src: '/assets/img-wlk-thr-2.png', text: 'Apply in a minute' },
    { src: '/assets/img-wlk-thr-3.png', text: 'Pick up a shift' },
    { src: '/assets/img-wlk-thr-4.png', text: 'See your pay' },
  ];
  protected readonly sliderIndex = signal(0);

  ionViewWillLeave(): void {
    this.sliderIndex.set(0);
  }

  protected async skipWalkThrough(): Promise<void> {
    const walked = this.storage.getRecord<Record<string, boolean>>(WALKED);
    const { candidateId } = this.session.getUserInfo();
    this.storage.setRecord(WALKED, { ...walked, [String(candidateId)]: true });
    const { goToFlag } = this.router.routerState.snapshot.root.queryParams as {
      readonly goToFlag?: string;
    };
    if (goToFlag === 'prnShift') {
      // The facility that was asked for stays known in the per-diem area.
      this.global.backEvent.next(true);
      await this.router.navigateByUrl('/user/per-diem');
      return;
    }
    const fromRegistration = goToFlag === 'fromRegister';
    if (fromRegistration) this.storage.setItem(StorageKeys.FROM_REGISTER_PAGE, 'true');
    await this.welcome.openDashboard({ fromRegistration });
  }
}
