import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params, Router } from '@angular/router';
import { GlobalService } from '@app/core/global.service';
import { CustomProgressBarComponent } from '@app/ui/gauge/custom-progress-bar.component';

/** How much of the profile is complete; a tap leads to its sections. */
@Component({
  selector: 'app-profile-status',
  imports: [CustomProgressBarComponent, NgTemplateOutlet],
  template: `
    @if (isDashboardShow()) {
      <div class="status"><ng-container [ngTemplateOutlet]="progress" /></div>
    } @else {
      <button type="button" class="status" (click)="openSections()">
        <ng-container [ngTemplateOutlet]="progress" />
      </button>
    }
    <ng-template #progress>
      <span class="name">Profile Status</span>
      @if (profileComplitionRemaningPer() === null) {
        <span>Not available right now</span>
      } @else if (profileComplitionRemaningPer() !== undefined) {
        <span>{{ profileComplitionRemaningPer() }}% Complete</span>
      }
      <app-custom-progress-bar [value]="(profileComplitionRemaningPer() ?? 0) / 100" />
    </ng-template>
  `,
  styles: `
    .status {
      display: flex;
      flex-wrap: wrap;
      gap: 6px var(--app-space-3);
      justify-content: space-between;
      width: 100%;
      min-height: var(--app-touch);
      border: 0;
      padding: var(--app-space-1) var(--app-space-4) var(--app-space-3);
      background: none;
      color: var(--app-muted);
      font: inherit;
      /* However large the text is, it takes one line of a small screen. */
      font-size: min(var(--app-text-medium), 5vw);
      font-variant-numeric: tabular-nums;
    }

    .name {
      color: var(--app-ink);
      font-weight: 600;
    }
  `,
})
export class ProfileStatusComponent {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);

  /** 0 to 100; none until it has come, null when it can't be known now. */
  readonly profileComplitionRemaningPer = input<number | null>();
  /** Of the profile's present address: they stay in it. */
  readonly queryParams = input<Params>({});

  protected readonly isDashboardShow = toSignal(inject(GlobalService).isDashboardView, {
    requireSync: true,
  });

  protected openSections(): void {
    void this.router.navigate(['.'], {
      relativeTo: this.route,
      queryParams: this.queryParams(),
    });
  }
}
