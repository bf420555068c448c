import { inject, Service } from '@angular/core';
import { SessionStore } from '../session/session-store';
import { environment } from '../settings/environment';

export type Segment = string | number | null | undefined;

/**
 * Joins a path under a base address: each segment is encoded, and a missing id is refused. So are dots
 * alone, which browsers read as a way up even when they are encoded.
 */
export function apiPath(base: string, ...segments: readonly Segment[]): string {
  const encoded = segments.map((segment) => {
    if (segment === undefined || segment === null || ['', '.', '..'].includes(String(segment))) {
      throw new Error(`A part is missing in the path after ${segments.slice(0, 2).join('/')}.`);
    }
    return encodeURIComponent(segment);
  });
  return [base.replace(/\/$/, ''), ...encoded].join('/');
}

/** Addresses of the calls that belong to the signed-in candidate, the organization or the agency. */
@Service()
export class ApiPaths {
  private readonly session = inject(SessionStore);

  /** base + "/candidates/" + the signed-in candidate's id + the segments. */
  candidate(base: string, ...segments: readonly Segment[]): string {
    return apiPath(base, 'candidates', this.candidateId, ...segments);
  }

  /** The same with "/candidate/", as the per-diem and back-office services write it. */
  candidateOf(base: string, ...segments: readonly Segment[]): string {
    return apiPath(base, 'candidate', this.candidateId, ...segments);
  }

  /** base + "/agencies/" + the agency's id + "/candidates/" + the candidate's id + the segments. */
  agencyCandidate(base: string, ...segments: readonly Segment[]): string {
    return apiPath(base, 'agencies', this.agencyId, 'candidates', this.candidateId, ...segments);
  }

  /** base + "/insecure/organizations/" + the organization's id + the segments: open to visitors. */
  organization(base: string, ...segments: readonly Segment[]): string {
    return apiPath(base, 'insecure', 'organizations', this.organizationId, ...segments);
  }

  /** `baseUrl` + the organization's id + the segments. */
  agencyWide(...segments: readonly Segment[]): string {
    return apiPath(environment.baseUrl, this.organizationId, ...segments);
  }

  get candidateId(): number | undefined {
    return this.session.getUserInfo().candidateId;
  }

  get organizationId(): number | undefined {
    return this.session.getOrganizationInfo().id;
  }

  get agencyId(): number | undefined {
    return this.session.getUserInfo().agencyId ?? this.organizationAgencyId;
  }

  /** Searches ask in the name of the organization, whoever is signed in. */
  get organizationAgencyId(): number | undefined {
    return this.session.getOrganizationInfo().agencyId;
  }
}
