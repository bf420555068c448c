import { Component, inject, signal } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { OptionSheetComponent } from '@app/ui/pick-list/option-sheet.component';
import { toggleAll } from '@app/ui/pick-list/pick-rules';

const florida = { label: 'Florida (FL)' };
const states = [
  florida,
  ...[
    'New York (NY)',
    'Texas (TX)',
    'Alabama',
    'California',
    'Alaska',
    'Colorado',
    'Delaware',
    'District of Columbia',
    'Georgia',
    'Hawaii',
    'Idaho',
  ].map((label) => ({ label })),
];

/** A list of states, for links that name it. Nothing of it is kept: places are chosen among the other filters. */
@Component({
  selector: 'app-location',
  imports: [OptionSheetComponent],
  template: `
    <app-option-sheet
      heading="Select Location"
      [options]="states"
      [ticked]="ticked()"
      [labelOf]="labelOf"
      [buttons]="{ save: 'Done' }"
      (picked)="toggle($event)"
      (closed)="close()"
      (saved)="close()"
    />
  `,
})
export class LocationPage {
  private readonly overlays = inject(OverlayService);

  protected readonly states = states;
  protected readonly ticked = signal<ReadonlySet<(typeof states)[number]>>(new Set([florida]));
  protected readonly labelOf = ({ label }: (typeof states)[number]) => label;

  protected toggle(state: (typeof states)[number]): void {
    this.ticked.update((ticked) => toggleAll(ticked, [state]));
  }

  protected close(): void {
    this.overlays.navigateBack();
  }
}
