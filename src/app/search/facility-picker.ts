import { Service, inject } from '@angular/core';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { GlobalService } from '@app/core/global.service';
import type { ClientListOption } from '@app/core/hand-over';
import type { OptionList } from '@app/core/preference/job-preference';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { EMPTY, type Observable, Subject, catchError, switchMap } from 'rxjs';
import { FacilityService } from './facility.service';
import type { SearchPreference } from './criteria-rules';

/** Opens the sheet that finds facilities by name. */
@Service()
export class FacilityPicker {
  private readonly controllers = inject(OverlayControllers);
  private readonly facilities = inject(FacilityService);
  private readonly global = inject(GlobalService);
  private readonly responses = inject(ResponseHandler);

  private readonly typed = new Subject<string>();

  constructor() {
    // Whoever types on gets no late answer to the letters before.
    this.typed
      .pipe(switchMap((text) => this.search(text)))
      .subscribe((found) => this.global.onClientListChange.next(found));
  }

  /** None when the sheet was left without a choice. */
  async choose(
    chosen: OptionList | undefined,
  ): Promise<Pick<SearchPreference, 'clients' | 'clientNames'> | undefined> {
    const { AutocompleteComponent } = await import('@app/ui/autocomplete/autocomplete.component');
    const clients = await AutocompleteComponent.open(await this.controllers.modals(), {
      prefLabel: 'Facility',
      selectedRecords: chosen ?? [],
      searchList: (text) => this.typed.next(text),
    });
    return clients && { clients, clientNames: clients.map(({ label }) => label) };
  }

  private search(text: string): Observable<readonly ClientListOption[]> {
    return this.facilities.searchClientByName(text).pipe(
      catchError((error: unknown) => {
        // What was found before stays: an empty list would say that there is no such facility.
        this.responses.tellFailure(error);
        return EMPTY;
      }),
    );
  }
}
