import type { Day } from '@app/ui/month-grid/month-days';

/** The screen whose calendar follows what is said of its days. */
export abstract class ScheduleHost {
  /** A day of the month shown. */
  abstract readonly month: () => Day;
  abstract reload(): void;
  /** The candidate has begun to work per diem. */
  abstract findStanding(): Promise<void>;
}
