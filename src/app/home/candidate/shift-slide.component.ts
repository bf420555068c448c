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
      <p class="where">
        <span>{{ shift().clientName }}</span>
        @if (pay(); as pay) {
          <strong>{{ pay }}*</strong>
        }
      </p>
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
      display: flex;
      flex-direction: column;
      gap: var(--app-space-3);
      box-sizing: border-box;
      height: 100%;
    }

    /* In a card without a button, beside one that has it, the lines share the room. */
    .panel {
      display: grid;
      flex: 1;
      gap: var(--app-space-1);
      align-content: space-evenly;
      border-radius: var(--app-radius-small);
      padding: var(--app-space-3) var(--app-space-4);
      background: var(--app-ground);
      overflow-wrap: anywhere;
    }

    .when {
      font-size: var(--app-text);
      font-weight: 700;
    }

    .where {
      display: flex;
      flex-wrap: wrap;
      gap: 0 var(--app-space-4);
      justify-content: space-between;
      color: var(--app-muted);
    }

    strong {
      font-weight: 600;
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
