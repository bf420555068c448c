import { Service, inject } from '@angular/core';
import type { HttpParams } from '@angular/common/http';
import { sessionState } from '@app/core/session/session-bound';
import { SessionStore } from '@app/core/session/session-store';
import { type Observable, tap } from 'rxjs';
import type { ProfileSummary } from './profile-summary';
import { ProfileService } from './profile.service';

/** What is known of auto submit, for every screen that shows it: a change on one is seen on all. */
@Service()
export class AutoSubmitState {
  private readonly profiles = inject(ProfileService);
  private readonly session = inject(SessionStore);

  /** None until it has come. */
  readonly profile = sessionState<ProfileSummary | undefined>(() => undefined);

  refresh(params: HttpParams): Observable<ProfileSummary> {
    return this.profiles.getProfile(params).pipe(tap((profile) => this.profile.set(profile)));
  }

  /** It is saved like this. */
  note(autoSubmit: boolean): void {
    this.profile.update((profile) => profile && { ...profile, autoSubmit });
  }
}
