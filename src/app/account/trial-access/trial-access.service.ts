import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiPaths } from '@app/core/requests/api-paths';
import { environment } from '@app/core/settings/environment';
import type { OfferingFilters } from '@app/search/job-filters';
import type { Observable } from 'rxjs';
import type { TrialAccessDetails } from './trial-access-details';

const base = environment.baseConst_v5;

/** The calls behind the full-access offer, open to visitors. */
@Service()
export class TrialAccessService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getMasterDetails(): Observable<Pick<OfferingFilters, 'professions' | 'specialties'>> {
    const lists = this.paths.organization(base, 'master', 'unregistered', 'filter');
    return this.http.get<Pick<OfferingFilters, 'professions' | 'specialties'>>(lists);
  }

  /** Nothing for a device that has left nothing. */
  getTrialAccessUserInfo(deviceId: string): Observable<Partial<TrialAccessDetails> | null> {
    return this.http.get<Partial<TrialAccessDetails> | null>(
      this.paths.organization(base, 'trialaccess', 'deviceid', deviceId),
    );
  }

  saveTrialAccessDetails(details: TrialAccessDetails): Observable<unknown> {
    const address = this.paths.organization(base, 'trialaccess');
    return this.http.post(address, details, { responseType: 'text' });
  }
}
