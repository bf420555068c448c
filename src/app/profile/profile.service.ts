import { HttpClient, type HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { ApiPaths } from '@app/core/requests/api-paths';
import { environment } from '@app/core/settings/environment';
import type { Observable } from 'rxjs';
import type { ProfileSummary } from './profile-summary';

/** What candidates keep ready to apply with one tap. */
@Service()
export class ProfileService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getProfile(params?: HttpParams): Observable<ProfileSummary | null> {
    const address = this.paths.candidate(environment.baseConst_v3, 'profile');
    return this.http.get<ProfileSummary | null>(address, { params });
  }
}
