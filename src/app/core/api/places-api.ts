/*
 * Looks up cities and zips, and completes a stored place that lacks their names. Lists by state or
 * city go through SharedReplies under a key that contains the address, while the search by typed
 * text goes straight to HTTP. withNames leaves the choice of lookup to placesAround, which uses
 * the same shared rows as the forms. Organization and agency are part of those addresses, so they
 * also separate the keys.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { getStateCode } from '../profile/master-data-rules';
import {
  type AddressLists,
  type CityZipRow,
  isAbroad,
  type StoredPlace,
  type TypedPlaceRow,
} from '../profile/place-rules';
import { apiPath, ApiPaths } from '../requests/api-paths';
import { rowsOf, rowsWith } from '../requests/rows-of';
import { SharedReplies } from '../requests/shared-replies';
import { isSameId } from '../same-id';
import { environment } from '../settings/environment';

/** Cities and zips, for every form and search that asks for a place. */
@Service()
export class PlacesApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly replies = inject(SharedReplies);

  /** The names of the cities in these states. */
  getCityData(stateCodes: readonly string[]): Observable<string[]> {
    const address = this.places(this.paths.agencyId, 'distinctCities');
    // The codes travel in the body, so the address is the same for any states and the key needs
    // them as well. NY and NJ give a key ending in "NY,NJ"; the other order makes a different key.
    return this.replies
      .once(`${address} ${stateCodes.join()}`, () =>
        this.http.post<string[] | null>(address, { stateCodes }),
      )
      .pipe(map(rowsOf));
  }

  getCityZipData(stateCode: string): Observable<CityZipRow[]> {
    const { agencyId } = this.paths;
    return this.placeRows(this.places(agencyId, 'states', stateCode, 'cityzipdata'));
  }

  /** The same for a search. */
  getCityZipDataToSearch(stateCode: string): Observable<CityZipRow[]> {
    // Differs from getCityZipData only in the agency id, and so shares its reply only where both
    // ids are equal.
    const { organizationAgencyId } = this.paths;
    return this.placeRows(this.places(organizationAgencyId, 'states', stateCode, 'cityzipdata'));
  }

  getZipData(city: string): Observable<CityZipRow[]> {
    return this.placeRows(this.places(this.paths.agencyId, 'city', city, 'zipcodes'));
  }

  /** The names of a place of which a record may hold only the id. What isn't found stays as it came. */
  withNames<Place extends StoredPlace>(place: Place, lists: AddressLists): Observable<Place> {
    const { zipcodeDataId, city, zip } = place;
    // Without an id there is nothing to search by, and with both names nothing is lacking: the
    // same object comes back without a request.
    if (!zipcodeDataId || (city && zip)) return of(place);
    // A failed lookup also ends in the unchanged place, so callers get a value rather than an
    // error.
    return this.placesAround(place, lists).pipe(
      map((rows) => {
        const row = rows.find((each) => isSameId(each.zipcodeDataId, zipcodeDataId));
        // A stored city wins over the row's spelling, but the zip is taken from the row even if
        // the place had one.
        return row ? { ...place, city: city || row.city, zip: row.zip } : place;
      }),
      catchError(() => of(place)),
    );
  }

  /** Places by a typed zip or city, at least three characters of it. */
  getZipCodeData(text: string): Observable<TypedPlaceRow[]> {
    const address = this.paths.organization(
      environment.baseConst_v1,
      ...['ziporcity', text, 'cityzipdata'],
    );
    // The length of the text isn't checked here; callers keep to the minimum.
    return this.http.get<TypedPlaceRow[] | null>(address).pipe(map(rowsOf));
  }

  private placesAround({ stateId, city }: StoredPlace, lists: AddressLists) {
    const code = getStateCode(stateId, lists.allStates);
    // The state is tried first. Abroad, or without a state code, the city decides, and with
    // neither there are no rows. The null country lets isAbroad judge by the state alone.
    if (code && !isAbroad({ stateId, countryId: null }, lists)) return this.getCityZipData(code);
    return city ? this.getZipData(city) : of([]);
  }

  private placeRows(address: string): Observable<CityZipRow[]> {
    // The reply is shared as it came; rowsWith works on it afterwards for each caller.
    return this.replies
      .once(address, () => this.http.get<CityZipRow[] | null>(address))
      .pipe(map(rowsWith<CityZipRow>('city', 'zip')));
  }

  private places(agencyId: number | undefined, ...segments: string[]): string {
    const { organizationId } = this.paths;
    const masterData = apiPath(
      `${environment.apiVaskServiceUrl}/v1`,
      'unsecured',
      'masterdata',
      'org',
      organizationId,
    );
    return apiPath(masterData, 'agency', agencyId, ...segments);
  }
}
