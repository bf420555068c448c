import { Component, computed, input, output } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { dollars } from '@app/core/money';
import type { ConfirmedShift } from '@app/perdiem/shift-records';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';

/** A per-diem shift that is confirmed, and the way to more of them at the same facility. */
@Component({
  selector: 'app-shift-slide',
  imports: [CustomButtonsComponent],
  host: { class: 'app-card' },
  template: `
    <h2>Your Scheduled Shifts</h2>
    <div class="panel">
      <strong>{{ pay() }}*</strong>
      <div>
        <p class="facility">{{ shift().clientName }}</p>
        <p>{{ day() }}</p>
        <p>{{ shift().shiftName }}</p>
      </div>
    </div>
    @if (shift().preferredClient && shift().fileComplete) {
      <app-custom-buttons
        buttonText="Pick Up Shifts"
        buttonType="app-btn-primary-dark"
        (buttonClick)="moreWanted.emit()"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--app-space-3);
      box-sizing: border-box;
      height: 100%;
    }

    .panel {
      display: flex;
      flex-wrap: wrap;
      gap: var(--app-space-2) 0;
      align-items: center;
      border-radius: var(--app-radius-small);
      padding: var(--app-space-3) var(--app-space-4);
      background: var(--app-ground);
    }

    strong {
      padding-inline-end: var(--app-space-4);
      font-size: var(--app-title);
      font-variant-numeric: tabular-nums;
    }

    .panel > div {
      flex: 1 1 9rem;
      border-inline-start: 1px solid var(--app-line);
      padding-inline-start: var(--app-space-4);
      color: var(--app-muted);
      font-size: 0.9375rem;
      overflow-wrap: anywhere;
    }

    .facility {
      color: var(--app-ink);
      font-weight: 600;
    }
  `,
})
export class ShiftSlideComponent {
  readonly shift = input.required<ConfirmedShift>();
  readonly moreWanted = output();

  /** It comes as a text like "$1,234.50". */
  protected readonly pay = computed(() =>
    dollars.format(Number(this.shift().estimatedPay?.replace(/[^\d.-]/g, '')) || 0),
  );
  protected readonly day = computed(() => formatDate(this.shift().shiftDate, 'EEEE MM/DD'));
}
