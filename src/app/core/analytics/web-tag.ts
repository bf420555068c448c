import { environment } from '../settings/environment';

type Tag = (...entry: unknown[]) => void;

declare global {
  interface Window {
    dataLayer?: unknown[];
    gtag?: Tag;
  }
}

/** The web tag; none while the agency has it switched off or has no key for it. */
export const webTagKey = environment.isGoogleAnalytics ? environment.googleAnalyticsKey : undefined;

/** Sets up the queue that the tag's own script works off once it has come. */
export function startWebTag(): void {
  if (!webTagKey) return;
  const queue: unknown[] = (window.dataLayer = []);
  const tag: Tag = function () {
    // eslint-disable-next-line prefer-rest-params -- The script passes over entries that are arrays.
    queue.push(arguments);
  };
  window.gtag = tag;
  tag('js', new Date());
  // The address of a page may name people or carry a notification's data: only its path is told.
  const page_location = location.origin + location.pathname;
  tag('config', webTagKey, { send_page_view: false, page_location });
  const script = document.createElement('script');
  script.async = true;
  script.src = `https://www.googletagmanager.com/gtag/js?id=${encodeURIComponent(webTagKey)}`;
  document.head.append(script);
}
