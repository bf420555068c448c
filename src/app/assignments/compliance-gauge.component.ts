import { Component, computed, input, output } from '@angular/core';
import { getColorByPercentage } from '@app/core/calculations';
import { PieCircleComponent } from '@app/ui/gauge/pie-circle.component';

/** How complete the compliance file of an assignment is; a tap opens it. */
@Component({
  selector: 'app-compliance-gauge',
  imports: [PieCircleComponent],
  template: `
    <button type="button" (click)="opened.emit()">
      <app-pie-circle
        [percents]="percentage() ?? 0"
        [foregroundColor]="foreground()"
        [props]="{ gaugeThick: 7, gaugeSize: 88 }"
      />
      View Compliance
    </button>
  `,
  styles: `
    button {
      display: grid;
      justify-items: center;
      margin: 0;
      border: 0;
      padding: 0;
      background: none;
      color: var(--app-primary);
      font: inherit;
      font-size: var(--app-text-small);
      font-weight: 600;
    }
  `,
})
export class ComplianceGaugeComponent {
  readonly percentage = input.required<number | null | undefined>();
  /** Of a screen with colours of its own. */
  readonly colour = input<string>();
  readonly opened = output();

  protected readonly foreground = computed(
    () => this.colour() ?? getColorByPercentage(this.percentage()),
  );
}
