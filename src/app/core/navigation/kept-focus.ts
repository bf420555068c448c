import { Service, inject } from '@angular/core';
import { isCovered, isLoading, topOverlay } from '../feedback/covers';
import { PageLayout } from '../feedback/page-layout';
import { VIEW_OPENS } from './ways-back';

/** What has a focus of its own, which is found again when it is closed or left for a while. */
const LAYERS =
  'ion-modal, ion-popover, ion-alert, ion-action-sheet, ion-menu, ion-router-outlet .ion-page';
/** No text fields: on a phone they would bring up the keyboard. */
const CONTROLS =
  'a[href], button:enabled, [tabindex="0"], input:is([type="radio"], [type="checkbox"]):enabled';

interface Place {
  readonly control: HTMLElement;
  /** The title above it, by which a new view within the page is told. */
  readonly title: string | undefined;
  /** What stood before it, and before each element that holds it: what follows there is next to it. */
  readonly trail: readonly { readonly parent: Element; readonly before: Element | null }[];
}

/**
 * Leads who can't see the screen or point at it: a page begins at its heading, who comes back is where they were,
 * and when a control vanishes, the focus goes to what has come in its place.
 */
@Service()
export class KeptFocus {
  private readonly layout = inject(PageLayout);

  /** Where the person was last on each page and sheet; the newest is the last. */
  private readonly places = new Map<Element, Place>();
  private page: HTMLElement | undefined;
  private heading: HTMLElement | undefined;
  private title = '';
  private isPageChanging = false;
  private hasNewView = false;
  private isLooking = false;

  watch(): void {
    document.addEventListener('focusin', () => this.note());
    // By then rows may have come or gone beside it.
    document.addEventListener('click', () => this.note(), true);
    for (const name of ['ionViewWillEnter', 'ionViewDidEnter']) {
      document.addEventListener(name, (event) => this.turnPage(event), true);
    }
    document.addEventListener(VIEW_OPENS, () => (this.hasNewView = true));
    const changes = new MutationObserver(() => {
      this.nameWindow();
      this.look();
    });
    changes.observe(document.body, {
      attributeFilter: ['disabled'],
      characterData: true,
      childList: true,
      subtree: true,
    });
  }

  /** Back to where the person was, or to what stands there now. */
  giveBack(): void {
    const top = topOverlay();
    for (const [layer, place] of [...this.places].reverse()) {
      if (!layer.isConnected) this.places.delete(layer);
      else if (isShown(layer) && (!top || top.contains(layer))) {
        lead(this.successorOf(place, layer));
        return;
      }
    }
  }

  private note(): void {
    const control = document.activeElement;
    const layer = control?.closest(LAYERS);
    if (!layer || !(control instanceof HTMLElement) || control === layer) return;
    this.hasNewView = false;
    this.places.delete(layer);
    this.places.set(layer, {
      control,
      title: titleOf(layer)?.textContent,
      trail: trailOf(control),
    });
  }

  private turnPage({ target, type }: Event): void {
    // Sheets tell the same.
    if (!(target instanceof HTMLElement) || !target.matches('ion-router-outlet > *')) return;
    this.isPageChanging = type === 'ionViewWillEnter';
    if (!this.isPageChanging) this.enter(innermost(target));
  }

  private enter(page: HTMLElement): void {
    this.page = page;
    this.heading = undefined;
    this.nameWindow();
    if (isCovered() || page.contains(document.activeElement)) return;
    const { control } = this.places.get(page) ?? {};
    const isThere = control && isShown(control) && control.matches(CONTROLS);
    lead(isThere ? control : (titleOf(page) ?? page));
  }

  /** A page may get its heading late, or another one when a new view takes its place. */
  private nameWindow(): void {
    if (!this.heading?.isConnected) {
      this.heading = this.page && titleOf(this.page);
      if (this.heading && document.activeElement === this.page) lead(this.heading);
    }
    const title = this.heading?.textContent.trim().replace(/,$/, '') ?? '';
    if (title === this.title) return;
    this.title = title;
    this.layout.setPageTitle(title);
  }

  /** Something on the screen has changed. */
  private look(): void {
    if (this.isLooking || !isFocusLost()) return;
    this.isLooking = true;
    // Ionic gives the focus back itself where it can.
    setTimeout(() => {
      this.isLooking = false;
      if (isFocusLost() && !this.isPageChanging && !isLoading()) this.giveBack();
    });
  }

  private successorOf({ control, title, trail }: Place, layer: Element): HTMLElement | undefined {
    const heading = titleOf(layer);
    if (heading && heading.textContent !== title) return heading;
    if (this.hasNewView) return firstShown(layer.querySelectorAll('ion-content h2'));
    return isShown(control) ? control : (nextTo(trail) ?? heading);
  }
}

function isFocusLost(): boolean {
  return !document.activeElement || document.activeElement === document.body;
}

function isShown(element: Element): boolean {
  return element.getClientRects().length > 0;
}

function firstShown(elements: Iterable<HTMLElement>): HTMLElement | undefined {
  return [...elements].find(isShown);
}

/** The tab bar's page holds that of the tab. */
function innermost(page: HTMLElement): HTMLElement {
  const within = page.querySelectorAll<HTMLElement>('ion-router-outlet .ion-page');
  return [...within].filter(isShown).at(-1) ?? page;
}

/** Pages within another one may share its heading. */
function titleOf(layer: Element): HTMLElement | undefined {
  const around = layer.parentElement?.closest('ion-router-outlet .ion-page');
  return firstShown(layer.querySelectorAll('h1')) ?? (around ? titleOf(around) : undefined);
}

function trailOf(control: Element): Place['trail'] {
  const trail = [];
  for (let each = control; each.parentElement && !each.matches(LAYERS); each = each.parentElement) {
    trail.push({ parent: each.parentElement, before: each.previousElementSibling });
  }
  return trail;
}

function nextTo(trail: Place['trail']): HTMLElement | undefined {
  for (const { parent, before } of trail) {
    const controls = parent.isConnected ? parent.querySelectorAll<HTMLElement>(CONTROLS) : [];
    const next = firstShown([...controls].filter((each) => !before || follows(each, before)));
    if (next) return next;
  }
  return undefined;
}

function follows(element: Element, before: Element): boolean {
  const place = before.compareDocumentPosition(element);
  return (
    (place & Node.DOCUMENT_POSITION_FOLLOWING) > 0 &&
    (place & Node.DOCUMENT_POSITION_CONTAINED_BY) === 0
  );
}

function lead(element: HTMLElement | undefined): void {
  if (!element) return;
  if (!element.matches(CONTROLS)) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}
