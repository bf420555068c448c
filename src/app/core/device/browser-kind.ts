const agent = navigator.userAgent;

/** The device around the browser; an installed app knows it from the phone itself. */
export const isIosBrowser = /iPhone|iPad|iPod/.test(agent);
export const isAndroidBrowser = agent.includes('Android');
