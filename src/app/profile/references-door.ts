import { Service, inject } from '@angular/core';
import { GlobalService } from '@app/core/global.service';
import { PageRouter } from '@app/core/navigation/page-router';

/** The form for one more reference, which a notification asks for. */
@Service()
export class ReferencesDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);

  async openNew(): Promise<boolean> {
    this.global.isFromNotification = true;
    const isShown = await this.pages.go('/user/candidate-profile/reference/add');
    if (!isShown) this.global.isFromNotification = false;
    return isShown;
  }
}
