/*
 * Picks the store that fits the phone, and keeps a signal for whether the invitation is open,
 * which starts from the tab's session storage.
 */
import { Component, inject, signal } from '@angular/core';
import { environment, isPelmoranEdition } from '@app/core/settings/environment';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { buildSettings } from '../../../generated/build-settings';

/** Lasts until the browser's tab is closed. */
const CLOSED = 'CLOSE_APP_SUGGESSION';

/** Invites somebody who uses the app in a phone's browser to install it. */
@Component({
  selector: 'app-store-link',
  templateUrl: './store-link.component.html',
  styleUrl: './store-link.component.scss',
})
export class StoreLinkComponent {
  private readonly platform = inject(PlatformInfo);

  protected readonly isOpen = signal(sessionStorage.getItem(CLOSED) === null);
  /**
   * Both entries are declared below the class. That works because this runs when a component is
   * made, after the whole module; a static field would fail.
   */
  protected readonly store = this.platform.isIos ? appStore : playStore;
  protected readonly hasEdition = isPelmoranEdition || environment.organizationIdentifier === 'KTP';

  protected close(): void {
    // The signal closes it now, and the stored value keeps it closed after a reload in the same
    // tab.
    this.isOpen.set(false);
    sessionStorage.setItem(CLOSED, 'true');
  }
}

const { appStoreHost, appStoreId, appStoreSlug, playStoreHost, playStorePackage } = buildSettings;

const appStore = {
  badge: '/assets/app-store-icon.svg',
  label: 'Get the app from the App Store',
  url: `${appStoreHost}/us/app/${appStoreSlug}/id${appStoreId}`,
};

const playStore = {
  badge: '/assets/play-store-icon.svg',
  label: 'Get the app from Google Play',
  url: `${playStoreHost}/store/apps/details?id=${encodeURIComponent(playStorePackage)}`,
};
