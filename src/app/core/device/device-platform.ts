import { Capacitor } from '@capacitor/core';

const agent = navigator.userAgent;

/** The installed app, not a browser. */
export const isNativeApp = Capacitor.isNativePlatform();

/** The device itself, also in its browser. */
export const isIos = isNativeApp
  ? Capacitor.getPlatform() === 'ios'
  : /iPhone|iPad|iPod/.test(agent);
export const isAndroid = isNativeApp
  ? Capacitor.getPlatform() === 'android'
  : agent.includes('Android');
