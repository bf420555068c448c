import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { DashboardApi } from '@app/core/api/dashboard-api';

/** A facility's picture on a card; it takes no room when it can't be loaded. */
@Component({
  selector: 'app-facility-picture',
  template: `
    @if (!failed()) {
      <img
        alt=""
        width="80"
        height="52"
        loading="lazy"
        decoding="async"
        [src]="address()"
        (error)="failed.set(true)"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    img {
      flex: none;
      border-radius: var(--app-radius-small);
      background: var(--app-primary-soft);
      object-fit: cover;
    }
  `,
})
export class FacilityPictureComponent {
  private readonly dashboard = inject(DashboardApi);

  readonly clientId = input.required<number>();

  protected readonly address = computed(() => this.dashboard.getClientImgUrl(this.clientId()));
  protected readonly failed = linkedSignal({ source: this.clientId, computation: () => false });
}
