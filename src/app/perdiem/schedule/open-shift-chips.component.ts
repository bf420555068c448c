import { Component, computed, inject, input, output } from '@angular/core';
import { ICON_FILTER } from '@app/core/app-icons';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { IconComponent } from '@app/ui/icon/icon.component';
import { IonChip } from '@ionic/angular/ion-chip';
import type { OpenShiftFilter } from './open-shift-filter';

/** Which open shifts are shown: the way to their filter, and a chip for each of its lists in use. */
@Component({
  selector: 'app-open-shift-chips',
  imports: [IconComponent, IonChip],
  template: `
    <ion-chip
      role="button"
      tabindex="0"
      [disabled]="isLocked()"
      (click)="openFilter()"
      (keydown.enter)="openFilter()"
    >
      <app-icon [src]="icon" />
      Filters
    </ion-chip>
    @for (chip of chips(); track chip.label) {
      <ion-chip [disabled]="isLocked()">
        {{ chip.label }}
        <button
          type="button"
          [attr.aria-label]="'Remove ' + chip.label"
          (click)="changed.emit(chip.without)"
        >
          <img src="/assets/icon/cross-icon-blue.png" alt="" width="16" height="16" />
        </button>
      </ion-chip>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--app-space-2);
      overflow-x: auto;
      padding-bottom: var(--app-space-3);
    }

    app-icon {
      width: 1.25rem;
      height: 1.25rem;
      margin-inline-end: 6px;
    }

    button {
      display: grid;
      place-items: center;
      width: 36px;
      height: 40px;
      margin: 0 -12px 0 0;
      border: 0;
      padding: 0;
      background: none;
    }
  `,
})
export class OpenShiftChipsComponent {
  private readonly controllers = inject(OverlayControllers);

  readonly filter = input.required<OpenShiftFilter>();
  readonly isLocked = input(false);
  readonly changed = output<OpenShiftFilter>();

  protected readonly icon = ICON_FILTER;
  protected readonly chips = computed(() => {
    const filter = this.filter();
    const { clientIds, shiftTypeIds } = filter;
    return [
      { name: 'Facility', chosen: clientIds.length, without: { ...filter, clientIds: [] } },
      { name: 'Shifts', chosen: shiftTypeIds.length, without: { ...filter, shiftTypeIds: [] } },
    ]
      .filter(({ chosen }) => chosen > 0)
      .map(({ name, chosen, without }) => ({ label: `${name} (${chosen})`, without }));
  });

  protected async openFilter(): Promise<void> {
    if (this.isLocked()) return;
    const { CalenderShiftPrefrencesComponent } =
      await import('./calender-shift-prefrences.component');
    const modals = await this.controllers.modals();
    const filter = await CalenderShiftPrefrencesComponent.open(modals, this.filter());
    if (filter) this.changed.emit(filter);
  }
}
