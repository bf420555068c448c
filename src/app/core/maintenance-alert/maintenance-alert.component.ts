import { Component, ElementRef, afterNextRender, inject } from '@angular/core';
import { environment } from '../environment';
import { SessionStore } from '../session-store';

/**
 * Covers the whole app while the platform is down. It stands outside the sheets, so that closing them
 * all doesn't take it away.
 */
@Component({
  selector: 'app-maintenance-alert',
  templateUrl: './maintenance-alert.component.html',
  styleUrl: './maintenance-alert.component.scss',
  host: { role: 'alertdialog', 'aria-labelledby': 'maintenance-title', tabindex: '-1' },
})
export class MaintenanceAlertComponent {
  protected readonly name =
    inject(SessionStore).getOrganizationInfo().name || environment.agencyConfig.appDisplayName;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => element.focus());
  }
}
