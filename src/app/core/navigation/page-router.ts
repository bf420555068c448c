import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';

export type PageQuery = Readonly<Record<string, number | string | boolean | null | undefined>>;

/** Leads to pages, and says whether somebody has come there: who has typed something may stay with it. */
@Service()
export class PageRouter {
  private readonly router = inject(Router);

  isShown(path: string): boolean {
    return this.router.url.split('?')[0] === path;
  }

  /** True: the page is shown, whether or not it was before. */
  async go(path: string, queryParams: PageQuery = {}): Promise<boolean> {
    await this.router.navigate([path], { queryParams });
    return this.isShown(path);
  }
}
