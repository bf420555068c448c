import { Service, inject } from '@angular/core';
import { PageRouter } from '@app/core/navigation/page-router';

/** The form for one more reference, which a notification asks for. */
@Service()
export class ReferencesDoor {
  private readonly pages = inject(PageRouter);

  openNew(): Promise<boolean> {
    return this.pages.lead('/user/candidate-profile/reference/add');
  }
}
