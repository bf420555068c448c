import { afterNextRender, Component, DestroyRef, ElementRef, inject } from '@angular/core';
import { SessionStore } from '../../session/session-store';
import { ConfigurationService } from '../../settings/configuration.service';
import { environment } from '../../settings/environment';

/** Milliseconds until the first look whether the platform is back, and between the later ones. */
const FIRST_LOOK = 3000;
const LONGEST_WAIT = 30_000;

/**
 * Covers the whole app while the platform is down. It stands outside the sheets, so that closing them
 * all doesn't take it away.
 */
@Component({
  selector: 'app-maintenance-alert',
  templateUrl: './maintenance-alert.component.html',
  styleUrl: './maintenance-alert.component.scss',
  host: {
    role: 'alertdialog',
    'aria-labelledby': 'maintenance-title',
    tabindex: '-1',
    // It would close what lies under the notice.
    '(keydown.escape)': '$event.stopPropagation()',
  },
})
export class MaintenanceAlertComponent {
  protected readonly name =
    inject(SessionStore).getOrganizationInfo().name || environment.agencyConfig.appDisplayName;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Nothing under the notice can be tapped, so no other call would find out that it is over.
    const configuration = inject(ConfigurationService);
    let timer = 0;
    const lookAfter = (wait: number) => {
      timer = window.setTimeout(() => {
        void configuration.fetchConfiguration();
        lookAfter(Math.min(wait * 2, LONGEST_WAIT));
      }, wait);
    };
    lookAfter(FIRST_LOOK);
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
    afterNextRender(() => element.focus());
  }
}
