import { Service } from '@angular/core';
import { webTagKey } from './web-tag';

/** Short facts about an event; who somebody is stays out of it. */
interface WebTagEvent {
  readonly event_category?: string;
  /** Where it goes, if not to the agency's own key. */
  readonly send_to?: string;
}

/** Page loads and taps for the agency's web statistics. Nothing happens without a key. */
@Service()
export class GoogleAnalyticsService {
  sendEvent(name: string, event: WebTagEvent): void {
    const tag = this.getTagInfo(event);
    tag?.gtag('event', name, tag.event);
  }

  eventEmitter(event: WebTagEvent): void {
    this.sendEvent('page_view', event);
  }

  /** For a caller that sends an event of its own. */
  getTagInfo(event: WebTagEvent = {}) {
    const { gtag } = window;
    return webTagKey && gtag ? { gtag, event: { send_to: webTagKey, ...event } } : undefined;
  }
}
