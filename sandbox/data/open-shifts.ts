import { day } from './dates.ts';
import { Dice } from './dice.ts';
import { facilities, type Facility } from './facilities.ts';
import { professions, specialties, states } from './masters.ts';
import { type ShiftOrder, times } from './shifts.ts';

const perDiemStates = states.filter((each) => each.associatePRN).map((each) => each.value);

/** The units in which a facility has per-diem work: three or so, mostly of nurses. */
const unitsOf = (facility: Facility) =>
  specialties.filter(
    ({ value, professionId }) => professionId <= 4 && (facility.clientId + value) % 6 === 0,
  );

/** Open orders of the coming four weeks, at every facility in a state with per-diem work. */
export const openShifts = (): ShiftOrder[] =>
  facilities
    .filter((each) => perDiemStates.includes(each.stateId))
    .flatMap((facility) => unitsOf(facility).map((unit) => ({ facility, unit })))
    .flatMap(({ facility, unit }) => {
      const dice = new Dice(facility.clientId * 1000 + unit.value);
      return Array.from({ length: dice.between(1, 8) }, () => ({
        facility,
        unit,
        shiftDate: day(dice.between(1, 28)),
        shift: dice.pick([times.days, times.days, times.mids, times.nights, times.nights]),
      }));
    })
    .map(({ unit, ...order }, index) => ({
      ...order,
      orderId: 6101 + index,
      professionId: unit.professionId,
      specialtyId: unit.value,
      offeringId: professions.find((each) => each.value === unit.professionId)?.offeringId ?? '',
      status: 'OPEN',
      candidates: new Map(),
    }));

/** 1 days, 2 mids, 3 nights. */
export function shiftTypeOf({ shift }: ShiftOrder): number {
  if (shift.startsWith('07:00 AM')) return 1;
  return shift.startsWith('03:00 PM') ? 2 : 3;
}

/** The same, and 4 for what falls on a weekend. */
export function shiftTypesOf(order: ShiftOrder): readonly number[] {
  const isWeekend = [0, 6].includes(new Date(`${order.shiftDate}T12:00`).getDay());
  return isWeekend ? [shiftTypeOf(order), 4] : [shiftTypeOf(order)];
}

/** US dollars an hour: nights pay more, and so do some facilities. */
export function hourlyRateOf(order: ShiftOrder): number {
  const base = order.professionId === 2 ? 38 : 58;
  const unit = (order.specialtyId % 10) * 2 + (order.facility.clientId % 7);
  return base + unit + (shiftTypeOf(order) === 3 ? 6 : 0);
}

/** "07:00 PM - 07:00 AM" are twelve. */
function hoursOf({ shift }: ShiftOrder): number {
  const [start = 0, end = 0] = shift.split(' - ').map((time) => {
    const hour = Number(time.slice(0, 2)) % 12;
    return time.endsWith('PM') ? hour + 12 : hour;
  });
  return (end - start + 24) % 24;
}

export function shiftPayOf(order: ShiftOrder): number {
  return hourlyRateOf(order) * hoursOf(order);
}
