import { Service, inject } from '@angular/core';
import { PageRouter } from '@app/core/navigation/page-router';

const ADDRESS = '/user/dashboard';

/** The home screen of candidates, with the agency's newest word. */
@Service()
export class HomeDoor {
  private readonly pages = inject(PageRouter);

  openNews(): Promise<boolean> {
    return this.pages.go(ADDRESS);
  }
}
