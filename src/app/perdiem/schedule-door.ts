import { inject, Service } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import { GlobalService } from '@app/core/global.service';
import type { ShiftRequestHandOver } from '@app/core/hand-over';
import { PageRouter } from '@app/core/navigation/page-router';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { PerDiemService } from './per-diem.service';

interface ScheduleWish {
  /** The week of a shift. */
  readonly shift?: { readonly orderId: number; readonly day: Date };
  /** Open shifts are shown as well: those of one facility, or all. */
  readonly openShifts?: ShiftRequestHandOver | 'all';
  /** The way back leads to the list of applications. */
  readonly isFromApplications?: boolean;
  /** Of the notification that leads there. */
  readonly subcategory?: string | null | undefined;
}

/** The per-diem schedule, opened on what somebody came for. */
@Service()
export class ScheduleDoor {
  private readonly global = inject(GlobalService);
  private readonly pages = inject(PageRouter);
  private readonly perDiem = inject(PerDiemService);
  private readonly storage = inject(LocalStorageService);

  /** Without a wish: the plain month. False: the person stayed elsewhere. */
  open(wish: ScheduleWish = {}): Promise<boolean> {
    const { shift, openShifts, subcategory } = wish;
    const facility = openShifts === 'all' ? undefined : openShifts;
    this.global.openShiftFilterData = facility && { ...facility, fromDashboard: true };
    // The older pick-up page goes by it.
    this.global.dashboardFifthStepNavigation.next(openShifts ? 'openShifts' : 'scheduler');
    this.perDiem.openWeekView = false;
    if (wish.isFromApplications) this.storage.setItem('isFromSubmital', 'true');
    const address = {
      ...(openShifts && { routeFrom: 'openShifts' }),
      ...(shift && {
        routeFrom: 'scheduler',
        orderId: shift.orderId,
        shiftDate: formatDate(shift.day, 'MM/DD/YYYY'),
      }),
      ...(subcategory && { subcategory }),
    };
    return this.pages.lead('/user/per-diem', address, () => {
      this.global.openShiftFilterData = undefined;
      this.storage.removeItem('isFromSubmital');
    });
  }
}
