import { inject, Service, signal } from '@angular/core';
import type { ProfileMasterData } from '@app/core/profile/profile-master-data';
import { hasChoices } from '@app/core/requests/shared-replies';
import { SessionStore } from '@app/core/session/session-store';
import { catchError, firstValueFrom, of } from 'rxjs';
import { CandidateProfileService } from '../candidate-profile.service';
import type { ProfileSectionDetails } from '../profile-sections';
import { type PlaceRecord, type ResumePlace, toPlace } from './place/resume-place';

/** With what a form of the resume begins: the record that its list hands over, and the lists to choose from. */
@Service({ autoProvided: false })
export class ResumeFormStart {
  private readonly profile = inject(CandidateProfileService);
  private readonly session = inject(SessionStore);

  private readonly loaded = signal<ProfileMasterData | undefined>(undefined);
  /** Until they have come there is nothing to fill in, and nothing to save. */
  readonly lists = this.loaded.asReadonly();
  readonly hasFailed = signal(false);

  /** The record to change; only the first who asks gets it. */
  takeRecord<Section extends 'education' | 'employmentHistory'>(
    section: Section,
  ): NonNullable<ProfileSectionDetails[Section]> | undefined {
    const record = this.profile.getProfileSectionDetails(section);
    this.profile.setProfileSectionDetails(section, null);
    return record ?? undefined;
  }

  /** The lists of schools are short: they are asked for anew. */
  async load(section: 'education' | 'employmentHistory'): Promise<ProfileMasterData | undefined> {
    this.hasFailed.set(false);
    const lists =
      section === 'education'
        ? await firstValueFrom(
            this.profile.getCandidateDropdownDetails().pipe(catchError(() => of(undefined))),
          )
        : await this.profile.getDropdownData(true);
    this.loaded.set(hasChoices(lists) ? lists : undefined);
    this.hasFailed.set(!this.loaded());
    return this.loaded();
  }

  /** The place of a record; without one, the country in which the candidate's forms begin. */
  placeOf(stored: PlaceRecord = {}): ResumePlace {
    const lists = this.loaded() ?? { organizationCountries: [], allStates: [] };
    return toPlace(stored, lists, this.session.getUserInfo().defaultCountryId);
  }

  /** A place at home is chosen, one abroad is typed: neither says anything about the other. */
  movedPlace({ cityText }: ResumePlace, international: boolean): ResumePlace {
    return { ...this.placeOf({ international }), cityText };
  }
}
