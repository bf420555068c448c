import { Service, computed, inject, signal } from '@angular/core';
import type { MapRecord } from '@app/core/jobs/map-record';
import { SubmittalsState } from './submittals.state';

/** What the candidate has picked to see on the map, by its key in the list. */
@Service({ autoProvided: false })
export class MapSelection {
  private readonly state = inject(SubmittalsState);

  /** The cards can be picked. */
  readonly isOn = signal(false);
  private readonly keys = signal<readonly string[]>([]);

  readonly records = computed((): readonly MapRecord[] => {
    const cards = this.state.applications() ?? [];
    const listed = this.state.isPerDiem()
      ? (this.state.facilities() ?? []).map((row) => ({ key: facilityKey(row), record: row }))
      : cards.map(({ card }) => ({ key: String(card.jobSubmittalId), record: card }));
    return listed.filter(({ key }) => this.has(key)).map(({ record }) => record);
  });

  has(key: string): boolean {
    return this.keys().includes(key);
  }

  toggle(key: string): void {
    const others = this.keys().filter((each) => each !== key);
    this.keys.set(this.has(key) ? others : [...others, key]);
  }

  /** Begins or ends to pick. */
  turn(isOn: boolean): void {
    this.isOn.set(isOn);
    this.keys.set([]);
  }
}

export function facilityKey(row: {
  readonly clientId: number;
  readonly professionId: number;
  readonly specialtyId: number;
}): string {
  return [row.clientId, row.professionId, row.specialtyId].join('-');
}
