import { NavigationEnd, type Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';

/** Resolves when the first page stands: on a slow phone it takes its time. */
export async function hasArrived(router: Router): Promise<void> {
  if (router.navigated) return;
  await firstValueFrom(router.events.pipe(filter((event) => event instanceof NavigationEnd)));
}
