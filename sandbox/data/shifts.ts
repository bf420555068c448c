import { day } from './dates.ts';
import { type Facility, facility } from './facilities.ts';

/** One per-diem order: a shift at a facility, and how the candidates who were asked or asked stand to it. */
export interface ShiftOrder {
  readonly orderId: number;
  readonly facility: Facility;
  readonly shiftDate: string;
  readonly shift: string;
  readonly professionId: number;
  readonly specialtyId: number;
  readonly offeringId: string;
  status: 'OPEN' | 'SCHEDULED' | 'CONFIRMATION_PENDING' | 'CLOSED';
  /** By candidate id; `clientRequested`: the facility offered the shift. */
  readonly candidates: Map<number, { status: string; clientRequested: boolean }>;
}

const order = (
  clientId: number,
  of: Omit<ShiftOrder, 'facility' | 'professionId' | 'specialtyId' | 'offeringId'>,
): ShiftOrder => ({
  facility: facility(clientId),
  professionId: 1,
  specialtyId: 11,
  offeringId: 'NURSING',
  ...of,
});

const perDiemNurse = 1002;

export const sampleShifts = (): ShiftOrder[] => [
  order(503, {
    orderId: 6001,
    shiftDate: day(3),
    shift: '07:00 PM - 07:00 AM',
    status: 'SCHEDULED',
    candidates: new Map([[perDiemNurse, { status: 'SCHEDULED', clientRequested: true }]]),
  }),
  order(502, {
    orderId: 6002,
    shiftDate: day(5),
    shift: '07:00 AM - 03:00 PM',
    status: 'OPEN',
    candidates: new Map(),
  }),
  order(502, {
    orderId: 6003,
    shiftDate: day(2),
    shift: '07:00 AM - 07:00 PM',
    status: 'CLOSED',
    candidates: new Map(),
  }),
];
