import { computed, inject, type Signal, signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { PlacesApi } from '@app/core/api/places-api';
import { searchCityOrZiptemp } from '@app/core/profile/place-rules';
import type { CityZipOption } from '@app/core/select-option';
import type { SearchPreference } from './criteria-rules';
import type { StateOption } from './job-filters';

/** Finds the city from which a distance counts, within the one chosen state. */
export class CitySearch {
  private readonly placesApi = inject(PlacesApi);

  private readonly stateCode = computed(() => {
    const [only, ...others] = this.criteria().orgStates ?? [];
    if (!only || others.length > 0) return undefined;
    return this.states()?.find(({ value }) => value === only.value)?.code;
  });
  private readonly places = rxResource({
    params: () => this.stateCode(),
    stream: ({ params }) => this.placesApi.getCityZipDataToSearch(params),
  });
  private readonly rows = computed(() => (this.places.hasValue() ? this.places.value() : []));
  private readonly text = signal('');

  readonly isPossible = computed(() => this.criteria().orgStates?.length === 1);
  /** Older searches hold the id of their place only, some as text. */
  readonly chosen = computed(() => {
    const { addressData, zipCodeDataId } = this.criteria();
    const [known] = (addressData ?? []) as readonly CityZipOption[];
    if (known || !zipCodeDataId) return known;
    const id = String(zipCodeDataId);
    const row = this.rows().find((each) => String(each.zipcodeDataId) === id);
    return row && searchCityOrZiptemp('', null, true, [row])[0];
  });
  readonly found = computed(() => {
    const text = this.text().trim();
    if (text) return searchCityOrZiptemp(text, null, true, this.rows());
    const chosen = this.chosen();
    return chosen ? [chosen] : [];
  });
  /** None where the list itself says that nothing was found. */
  readonly message = computed(() => {
    if (this.places.error()) return 'The cities didn’t load. Close this list and open it again.';
    return this.text().trim() && this.places.hasValue()
      ? ''
      : 'Search for your City and select one from the options.';
  });

  constructor(
    private readonly criteria: Signal<SearchPreference>,
    private readonly states: Signal<readonly StateOption[] | undefined>,
  ) {}

  /** Starts with no text, and loads again what failed. */
  begin(): void {
    this.text.set('');
    if (this.places.error()) this.places.reload();
  }

  search(text: string): void {
    this.text.set(text);
  }
}
