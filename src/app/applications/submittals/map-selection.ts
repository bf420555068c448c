import { computed, inject, Service, signal } from '@angular/core';
import type { MapRecord } from '@app/core/jobs/map-record';
import { toggled } from '@app/core/toggled';
import { SubmittalsState } from './submittals.state';

/** What the candidate has picked to see on the map, by its key in the list. */
@Service({ autoProvided: false })
export class MapSelection {
  private readonly state = inject(SubmittalsState);

  /** The cards can be picked. */
  readonly isOn = signal(false);
  private readonly keys = signal<ReadonlySet<string>>(new Set());

  readonly records = computed((): readonly MapRecord[] => {
    const facilities = this.state.facilities() ?? [];
    const cards = (this.state.applications() ?? []).map(({ card }) => card);
    return [
      ...facilities.filter((row) => this.has(facilityKey(row))),
      ...cards.filter(({ jobSubmittalId }) => this.has(String(jobSubmittalId))),
    ];
  });

  has(key: string): boolean {
    return this.keys().has(key);
  }

  toggle(key: string): void {
    this.keys.update((keys) => toggled(keys, key));
  }

  /** Begins or ends to pick. */
  turn(isOn: boolean): void {
    this.isOn.set(isOn);
    this.keys.set(new Set());
  }
}

export function facilityKey(row: {
  readonly clientId: number;
  readonly professionId: number;
  readonly specialtyId: number;
}): string {
  return [row.clientId, row.professionId, row.specialtyId].join('-');
}
