import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { CityZipRow, TypedPlaceRow } from '../profile/place-rules';
import { ApiPaths, apiPath } from '../requests/api-paths';
import { SharedReplies } from '../requests/shared-replies';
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
    return this.replies.once(`${address} ${stateCodes.join()}`, () =>
      this.http.post<string[]>(address, { stateCodes }),
    );
  }

  getCityZipData(stateCode: string): Observable<CityZipRow[]> {
    const { agencyId } = this.paths;
    return this.placeRows(this.places(agencyId, 'states', stateCode, 'cityzipdata'));
  }

  /** The same for a search. */
  getCityZipDataToSearch(stateCode: string): Observable<CityZipRow[]> {
    const { organizationAgencyId } = this.paths;
    return this.placeRows(this.places(organizationAgencyId, 'states', stateCode, 'cityzipdata'));
  }

  getZipData(city: string): Observable<CityZipRow[]> {
    return this.placeRows(this.places(this.paths.agencyId, 'city', city, 'zipcodes'));
  }

  /** The zip of a record that holds only its id; none when the city has no such place. */
  getZip(city: string, zipcodeDataId: number): Observable<string | null> {
    return this.getZipData(city).pipe(
      map((rows) => rows.find((each) => each.zipcodeDataId === zipcodeDataId)?.zip ?? null),
    );
  }

  /** Places by a typed zip or city, at least three characters of it. */
  getZipCodeData(text: string): Observable<TypedPlaceRow[]> {
    return this.http.get<TypedPlaceRow[]>(
      this.paths.organization(environment.baseConst_v1, 'ziporcity', text, 'cityzipdata'),
    );
  }

  private placeRows(address: string): Observable<CityZipRow[]> {
    return this.replies.once(address, () => this.http.get<CityZipRow[]>(address));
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
