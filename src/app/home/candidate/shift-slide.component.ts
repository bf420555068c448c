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
      <p class="when">{{ day() }}</p>
      <p class="when">{{ shift().shiftName }}</p>
      <p>{{ shift().clientName }}</p>
      <div class="pay">
        <p>
          <small>Estimated Pay</small><strong>{{ pay() }}*</strong>
        </p>
        @if (shift().preferredClient && shift().fileComplete) {
          <app-custom-buttons
            buttonText="Pick Up Shifts"
            buttonType="app-btn-primary-dark-sm"
            (click)="moreWanted.emit()"
          />
        }
      </div>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: var(--app-space-3);
      box-sizing: border-box;
      height: 100%;
    }

    .panel {
      display: grid;
      flex: 1;
      gap: var(--app-space-1);
      align-content: start;
      border-radius: var(--app-radius-small);
      padding: var(--app-space-3) var(--app-space-4);
      background: var(--app-ground);
      overflow-wrap: anywhere;
    }

    .when {
      font-size: var(--app-text);
      font-weight: 700;
    }

    /* As high without a button as beside one. */
    .pay {
      display: flex;
      flex-wrap: wrap;
      gap: var(--app-space-2);
      align-items: center;
      justify-content: space-between;
      min-height: var(--app-touch);
    }

    small {
      display: block;
      color: var(--app-muted);
      font-size: var(--app-text-small);
    }

    strong {
      font-weight: 700;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class ShiftSlideComponent {
  readonly shift = input.required<ConfirmedShift>();
  readonly moreWanted = output();

  protected readonly pay = computed(() => dollars.format(this.shift().estimatedPay || 0));
  protected readonly day = computed(() => formatDate(this.shift().shiftDate, 'EEEE MM/DD'));
}
