import { inject, Service } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { AppConsts, environment, isPelmoranEdition } from '../settings/environment';

/** The window's title, and room for a page's footer. */
@Service()
export class PageLayout {
  private readonly title = inject(Title);

  /** Other agencies' windows keep the title of the build on every screen. */
  setPageTitle(title?: string): void {
    const name = AppConsts.APPNAME;
    const namesPages = isPelmoranEdition || environment.organizationIdentifier === 'KTP';
    this.title.setTitle(title && namesPages ? `${name} | ${title}` : `${name} App`);
  }

  /** Keeps the content of the page with this selector clear of its footer. */
  setContentHeight(selector: string): void {
    const page = shownPage(selector);
    const footer = footerHeight(page);
    const content = page?.querySelector<HTMLElement>(':scope > ion-content');
    if (footer > 0) content?.style.setProperty('--offset-bottom', `${footer}px`);
  }

  /** Gives one element of the page room for the footer below it. */
  setInternalPadding(selector: string, elementId: string, extra = 0): void {
    const page = shownPage(selector);
    const footer = footerHeight(page);
    const element = page?.querySelector<HTMLElement>(`#${CSS.escape(elementId)}`);
    if (footer > 0 && element) element.style.paddingBottom = `${extra + footer}px`;
  }
}

/** Ionic keeps the pages below the current one, hidden. */
function shownPage(selector: string): HTMLElement | undefined {
  const pages = document.querySelectorAll<HTMLElement>(selector);
  return [...pages].find((page) => !page.classList.contains('ion-page-hidden'));
}

function footerHeight(page: HTMLElement | undefined): number {
  return page?.querySelector<HTMLElement>(':scope > ion-footer')?.offsetHeight ?? 0;
}
