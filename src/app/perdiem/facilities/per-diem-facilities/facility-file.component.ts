import { Component, computed, input, output } from '@angular/core';
import type { PerDiemFacility } from '@app/search/facility-records';
import { CustomProgressBarComponent } from '@app/ui/gauge/custom-progress-bar.component';
import { IconComponent } from '@app/ui/icon/icon.component';

/** One facility in the list, with how far the candidate's file for it is. */
@Component({
  selector: 'app-facility-file',
  imports: [CustomProgressBarComponent, IconComponent],
  template: `
    <div class="head">
      <h2 class="facility">
        <button type="button" class="app-covers-card" (click)="opened.emit()">
          {{ facility().clientName }}
        </button>
      </h2>
      @if (facility().favoriteClient) {
        <img src="/assets/icon/pink-heart.svg" alt="Favorite" />
      } @else {
        <app-icon src="/assets/icon/fav-heart-outlined.svg" />
      }
    </div>
    <p class="work">{{ facility().profession }}, {{ facility().specialty }} {{ jobType() }}</p>
    <app-custom-progress-bar [value]="facility().compliancePercent / 100" />
    <div class="where">
      <strong>{{ facility().compliancePercent }}% Compliant</strong>
      <span class="app-tag" [class.warning]="facility().noOfItemExpiring > 0">
        {{ facility().noOfItemExpiring }}
        {{ facility().noOfItemExpiring === 1 ? 'Item' : 'Items' }} Expiring/Expired
      </span>
    </div>
  `,
  styleUrl: '../../../ui/list/card.scss',
  styles: `
    /* The heart stays beside the name, however large the text is. */
    .head {
      flex-wrap: nowrap;
    }

    .work {
      margin: 0;
    }

    .where {
      row-gap: 6px;
      align-items: center;
      justify-content: space-between;
    }

    app-icon {
      color: var(--app-edge);
    }

    /* As large as the empty one. */
    img {
      width: min(1.5rem, 32px);
      height: min(1.5rem, 32px);
    }

    strong {
      color: var(--app-ink);
    }
  `,
})
export class FacilityFileComponent {
  readonly facility = input.required<PerDiemFacility>();
  readonly opened = output();

  protected readonly jobType = computed(() => {
    const { jobType } = this.facility();
    return jobType === 'Permanent' ? 'Staff' : jobType;
  });
}
