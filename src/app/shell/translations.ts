import { HttpClient } from '@angular/common/http';
import { inject, Service, signal } from '@angular/core';

const LANGUAGE = 'en';

/** The few texts that an agency words in its own way; asked for by the first screen that shows one. */
@Service()
export class Translations {
  private readonly texts = signal<Readonly<Record<string, string>>>({});

  constructor() {
    inject(HttpClient)
      .get<Readonly<Record<string, string>>>(`./assets/i18n/${LANGUAGE}.json`)
      // The keys are good English themselves.
      .subscribe({ next: (texts) => this.texts.set(texts), error: () => undefined });
  }

  of(text: string): string {
    return this.texts()[text] ?? text;
  }
}
