import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, hidden } from '@angular/forms/signals';
import { citiesOf, NO_PLACE, type ResumePlace } from './resume-place';

type Cities = Partial<ResumePlace>;

describe('The city of a school or an employer', () => {
  const stored: Cities = { city: 'Austin', cityText: 'Austin' };

  it.each<[string, Cities, Cities, (keyof ResumePlace)[], string | null]>([
    ['untouched', stored, stored, [], 'Austin'],
    ['chosen anew', stored, { city: 'Houston', cityText: 'Austin' }, [], 'Houston'],
    ['typed anew', stored, { city: 'Austin', cityText: 'Dayton' }, [], 'Dayton'],
    ['typed after another state', stored, { city: null, cityText: 'Dayton' }, [], 'Dayton'],
    ['only emptied by another state', stored, { city: null, cityText: 'Austin' }, [], null],
    ['typed where none is chosen', {}, { cityText: 'Dayton' }, ['city'], 'Dayton'],
    ['chosen where none is typed', stored, { city: 'Houston' }, ['cityText'], 'Houston'],
  ])('%s', (_, loaded, now, hiddenFields, city) => {
    const place = signal({ ...NO_PLACE, ...now });
    const fields = TestBed.runInInjectionContext(() =>
      form(place, (path) => {
        hidden(path.city, { when: () => hiddenFields.includes('city') });
        hidden(path.cityText, { when: () => hiddenFields.includes('cityText') });
      }),
    );
    expect(citiesOf(fields, { ...NO_PLACE, ...loaded }).city).toBe(city);
  });
});
