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
  /** The order came through another system, whose hotline must hear of a cancellation. */
  readonly vmsId?: number;
  /** The facility forgot to name its rate: nobody can accept the shift. */
  readonly hasNoRate?: boolean;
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

/** A shift that is the per-diem nurse's by now, or may become it. */
function ownShift(
  clientId: number,
  [orderId, daysFromToday, time]: readonly [number, number, keyof typeof times],
  [status, candidateStatus, clientRequested = false]: readonly [
    ShiftOrder['status'],
    string,
    boolean?,
  ],
  more: Partial<ShiftOrder> = {},
): ShiftOrder {
  return order(clientId, {
    orderId,
    shiftDate: day(daysFromToday),
    shift: times[time],
    status,
    candidates: new Map([[perDiemNurse, { status: candidateStatus, clientRequested }]]),
    ...more,
  });
}

export const times = {
  days: '07:00 AM - 07:00 PM',
  mids: '03:00 PM - 11:00 PM',
  nights: '07:00 PM - 07:00 AM',
};

/** A month of the per-diem nurse in which shifts of every kind occur, with everything on one busy day. */
const ownMonth = (): ShiftOrder[] => [
  ownShift(502, [6063, -23, 'days'], ['SCHEDULED', 'COMPLETED']),
  ownShift(503, [6056, -16, 'nights'], ['SCHEDULED', 'COMPLETED']),
  ownShift(502, [6010, -9, 'days'], ['SCHEDULED', 'COMPLETED']),
  ownShift(503, [6048, -8, 'days'], ['SCHEDULED', 'COMPLETED']),
  ownShift(503, [6011, -6, 'nights'], ['SCHEDULED', 'COMPLETED', true]),
  ownShift(503, [6044, -4, 'days'], ['SCHEDULED', 'COMPLETED']),
  ownShift(510, [6043, -3, 'nights'], ['SCHEDULED', 'COMPLETED']),
  ownShift(502, [6012, -3, 'mids'], ['OPEN', 'CANCELLED']),
  ownShift(502, [6041, -1, 'days'], ['SCHEDULED', 'COMPLETED']),
  // Expired and refused: nobody took the offer in time, and the facility chose somebody else.
  ownShift(503, [6013, -1, 'days'], ['CLOSED', 'CLIENT_CONFIRMED', true]),
  ownShift(502, [6014, 2, 'nights'], ['CLOSED', 'CANDIDATE_CONFIRMED']),
  // Too close for the facility's notice, and in time.
  ownShift(502, [6015, 1, 'days'], ['SCHEDULED', 'CONFIRMED']),
  ownShift(503, [6016, 10, 'nights'], ['SCHEDULED', 'CONFIRMED', true]),
  ownShift(502, [6017, 12, 'days'], ['SCHEDULED', 'CONFIRMED'], { vmsId: 77 }),
  ownShift(502, [6018, 4, 'days'], ['CONFIRMATION_PENDING', 'CANDIDATE_CONFIRMED']),
  ownShift(503, [6019, 6, 'mids'], ['SCHEDULED', 'SCHEDULED']),
  ownShift(502, [6020, 1, 'nights'], ['CONFIRMATION_PENDING', 'CLIENT_CONFIRMED', true]),
  ownShift(502, [6021, 13, 'days'], ['CONFIRMATION_PENDING', 'CLIENT_CONFIRMED', true], {
    hasNoRate: true,
  }),
  ownShift(505, [6022, 9, 'days'], ['SCHEDULED', 'CONFIRMED']),
  ownShift(503, [6023, 9, 'mids'], ['CONFIRMATION_PENDING', 'CANDIDATE_CONFIRMED']),
  ownShift(502, [6024, 9, 'nights'], ['CONFIRMATION_PENDING', 'CLIENT_CONFIRMED', true]),
  ownShift(503, [6025, 9, 'nights'], ['SCHEDULED', 'SCHEDULED', true]),
  ownShift(503, [6026, 9, 'days'], ['OPEN', 'CANCELLED']),
  ...[5, 5, 5, 11].map((days, index) =>
    order(503, {
      orderId: 6030 + index,
      shiftDate: day(days),
      shift: Object.values(times)[index % 3] ?? '',
      status: 'OPEN',
      candidates: new Map(),
    }),
  ),
];

export const sampleShifts = (): ShiftOrder[] => [
  ...ownMonth(),
  ownShift(503, [6001, 3, 'nights'], ['SCHEDULED', 'SCHEDULED', true]),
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
