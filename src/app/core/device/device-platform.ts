import { Capacitor } from '@capacitor/core';
import { isAndroidBrowser, isIosBrowser } from './browser-kind';

/** The installed app, not a browser. */
export const isNativeApp = Capacitor.isNativePlatform();

/** The device itself, also in its browser. */
export const isIos = isNativeApp ? Capacitor.getPlatform() === 'ios' : isIosBrowser;
export const isAndroid = isNativeApp ? Capacitor.getPlatform() === 'android' : isAndroidBrowser;
