import type { UnavailabilityEntry } from '../../src/app/perdiem/schedule-records.ts';
import { day } from './dates.ts';

/** Free for some shift types, or unavailable for the day or some hours of it. */
export interface StatedDay {
  readonly shiftTypes: readonly string[];
  readonly unavailability: readonly UnavailabilityEntry[];
}

let lastId = 4000;

export const unavailable = (startTime: string | null = null, endTime = startTime): StatedDay => ({
  shiftTypes: [],
  unavailability: [{ unavailabilityId: ++lastId, startTime, endTime }],
});

const free = (...shiftTypes: readonly string[]): StatedDay => ({ shiftTypes, unavailability: [] });

/** Free and busy days around those with shifts; some of them also have open shifts. */
export const perDiemAvailability = () =>
  new Map<string, StatedDay>([
    [day(-5), free('1')],
    [day(3), free('1', '3')],
    [day(5), free('1', '2', '3')],
    [day(11), unavailable()],
    [day(14), unavailable()],
    [day(15), unavailable('07:00 AM', '12:00 PM')],
    [day(16), free('3')],
  ]);
