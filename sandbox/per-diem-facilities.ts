import type { SortingDto } from '../src/app/core/preference/job-preference.ts';
import type { FacilityShiftsRequest } from '../src/app/jobs/job-replies.ts';
import type { ProfessionAndSpecialty } from '../src/app/profile/general-information-records.ts';
import type { FacilityShiftDetails } from '../src/app/search/facility-records.ts';
import { compliancePercent, filesOf, linkOf } from './compliance.ts';
import type { Candidate } from './data/candidates.ts';
import { begunFile, type ComplianceFile } from './data/compliance.ts';
import { Dice } from './data/dice.ts';
import { type Facility, facility, websiteOf } from './data/facilities.ts';
import {
  charting,
  labelOf,
  professions,
  settings,
  specialties,
  traumaLevels,
} from './data/masters.ts';
import { shiftTypeOf } from './data/open-shifts.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { meets } from './job-search.ts';
import { hasApplied, offerOf } from './per-diem-shifts.ts';
import { type Call, done, found, Refusal, type Routes } from './service.ts';
import type { World } from './world.ts';

const service = '/mobile-prn-service/v1';
const own = `${service}/candidate/:candidate`;
const visitors = `${service}/insecure/organizations/:organization`;
const career = 'clients/:client/professions/:profession/specialties/:specialty';

const facilityOf = ({ world, params }: Call<never>): Facility =>
  found(
    world.facilities.find((each) => String(each.clientId) === params.client),
    'facility',
  );

const openOrders = (world: World, { clientId }: Facility, specialtyId: number): ShiftOrder[] =>
  world.shifts.filter(
    (each) =>
      each.status === 'OPEN' &&
      each.facility.clientId === clientId &&
      each.specialtyId === specialtyId,
  );

/** The heart institute trains nobody: it takes only who has worked in the specialty before. */
const takesNobodyNew = [554];

/** The same in every run, and different from unit to unit. */
function unitOf({ clientId }: Facility, specialtyId: number): FacilityShiftDetails {
  const dice = new Dice(clientId * 1000 + specialtyId);
  const floor = dice.between(2, 6);
  return {
    unit: `${floor} North, ${floor} South`,
    patientRatio: `1:${dice.between(2, 6)}`,
    unitBeds: dice.between(12, 40),
    uniform: dice.pick(['Navy scrubs', 'Scrubs in any color', 'Ceil blue scrubs']),
    requiredCertificates: dice.chance(60) ? ['BLS', 'ACLS'] : ['BLS'],
    unitDescription: `A calm, well-equipped ${labelOf(specialties, specialtyId)} unit with a charge nurse on every shift.`,
  };
}

/** What a facility tells; who has asked to work there can't ask again. */
function details(call: Call<FacilityShiftsRequest>, candidate?: Candidate): FacilityShiftDetails {
  const { world, body } = call;
  const facility = facilityOf(call as Call<never>);
  const specialtyId = Number(body.specialtyId);
  const orders = openOrders(world, facility, specialtyId).filter(
    (each) =>
      meets(body.shiftIds, shiftTypeOf(each)) &&
      (!body.shiftDate || each.shiftDate === body.shiftDate),
  );
  const isApplied =
    candidate !== undefined &&
    hasApplied({ world, candidate }, { clientId: facility.clientId, specialtyId });
  return {
    clientName: facility.clientName,
    city: facility.city,
    state: facility.state,
    latitude: facility.latitude,
    longitude: facility.longitude,
    profession: labelOf(professions, Number(body.professionId)),
    specialty: labelOf(specialties, specialtyId),
    displayMobileCompliance: isApplied,
    displayWithdrawFacility: isApplied,
    preferredClient: isApplied,
    candidateClientId: isApplied ? linkOf(facility.clientId) : null,
    featured: facility.clientId % 5 === 0,
    openClientShifts: orders.map(({ orderId, shiftDate, shift }) => ({
      orderId,
      shiftDate,
      shift,
    })),
    availableShiftTypes: [...new Set(orders.map(shiftTypeOf))].sort().map(String),
    ...unitOf(facility, specialtyId),
    facilityBeds: facility.beds,
    chartingSystem: labelOf(charting, facility.chartingId),
    traumaLevel: labelOf(traumaLevels, facility.traumaLevelId),
    teachingFacility: facility.clientId % 2 === 0 ? 'Yes' : 'No',
    candidateCancellationHours: 8,
    candidateCancellationHoursAvailable: true,
    facilitySpecificRequirements: 'Flu vaccination or waiver\nTwo references of the last year',
    hospitalInformation: `${facility.clientName} is a ${labelOf(settings, facility.settingId).toLowerCase()} in ${facility.city} with ${facility.beds} beds.`,
    webSite: websiteOf(facility),
  };
}

/** A facility with what it offers in one specialty, as far as anything is open there. */
function summary(call: Call<never>) {
  const facility = facilityOf(call);
  const { profession, specialty } = call.params;
  const [professionId, specialtyId] = [Number(profession), Number(specialty)];
  const { clientId, clientName, city, state, stateCode, hasClientImage } = facility;
  const orders = openOrders(call.world, facility, specialtyId);
  return {
    clientDetails: { clientId, clientName, city, state, stateCode, hasClientImage },
    shiftDetails: {
      professionId,
      profession: labelOf(professions, professionId),
      specialtyId,
      specialty: labelOf(specialties, specialtyId),
      ...(orders.length > 0 && offerOf(orders)),
    },
  };
}

function listed(file: ComplianceFile, { favouriteFacilities }: Candidate) {
  if (!file.facility) return [];
  const { clientId, professionId, specialtyId } = file.facility;
  const { clientName, hasClientImage, city, state, stateCode } = facility(clientId);
  return {
    ...{ clientId, clientName, hasClientImage, city, state, stateCode },
    favoriteClient: favouriteFacilities.has(clientId),
    professionId,
    profession: labelOf(professions, professionId),
    specialtyId,
    specialty: labelOf(specialties, specialtyId),
    jobType: 'Per Diem',
    compliancePercent: compliancePercent(file),
    noOfItemExpiring: file.requirements.filter(({ status }) => status === 'expiredExpiring').length,
  };
}

interface OwnFacilitiesRequest {
  readonly facilityType: 'UNLOCKED' | 'LOCKED';
  readonly paginationSortingDto: SortingDto;
}

/** Facilities one by one: what they tell, and how a candidate gets to work there. */
export const perDiemFacilityRoutes: Routes = {
  [`POST ${own}/client/:client/shifts`]: (call: Call<FacilityShiftsRequest>) =>
    details(call, call.candidate),
  [`POST ${visitors}/client/:client/shifts`]: (call: Call<FacilityShiftsRequest>) => details(call),
  [`GET ${own}/${career}/details/clientshifts`]: summary,
  [`GET ${visitors}/${career}/details/clientshifts`]: summary,
  [`GET ${own}/${career}/clientshifts`]: (call) => {
    const { clientDetails, shiftDetails } = summary(call);
    return { ...clientDetails, ...shiftDetails };
  },

  // A complete file opens the facility's shifts to the candidate.
  [`POST ${own}/facilities`]: (call: Call<OwnFacilitiesRequest>) => {
    const { facilityType, paginationSortingDto } = call.body;
    const { start, maxRowsToFetch } = paginationSortingDto;
    return filesOf(call)
      .filter((each) => (compliancePercent(each) === 100) === (facilityType === 'UNLOCKED'))
      .flatMap((each) => listed(each, call.candidate))
      .slice(start, start + maxRowsToFetch);
  },

  [`GET ${own}/client/:client/favorite/add`]: (call) => {
    call.candidate.favouriteFacilities.add(facilityOf(call).clientId);
    return done();
  },
  [`DELETE ${own}/client/:client/favorite/remove`]: (call) => {
    call.candidate.favouriteFacilities.delete(facilityOf(call).clientId);
    return done();
  },

  [`GET ${service}/prn/shift/unlock/candidate/:candidate/client/:client/specialty/:specialty`]: (
    call,
  ) => {
    const { clientId } = facilityOf(call);
    const { specialtyIds } = call.candidate.generalInformation;
    const isNew = !specialtyIds?.includes(Number(call.params.specialty));
    if (isNew && takesNobodyNew.includes(clientId)) {
      throw new Refusal(409, 'specialty.mismatch', 'Your specialty does not match this facility.');
    }
    return done();
  },
  [`PATCH ${own}/professionAndSpecialty`]: ({ candidate, body }: Call<ProfessionAndSpecialty>) => {
    candidate.generalInformation = { ...candidate.generalInformation, ...body };
    return candidate.generalInformation;
  },
  'POST /compliance-service/v1/candidate/:candidate/preferredClients/:client/preferred': (call) => {
    const { world, candidate, query } = call;
    const place = facilityOf(call);
    const { clientId } = place;
    const specialty = found(
      specialties.find((each) => String(each.value) === query.specialtyId),
      'specialty',
    );
    const { professionId, value: specialtyId } = specialty;
    if (hasApplied(call, { clientId, specialtyId })) return done();
    world.complianceFiles.push(begunFile(candidate.id, { clientId, professionId, specialtyId }));
    if (!candidate.preferredFacilities.includes(clientId)) {
      candidate.preferredFacilities.push(clientId);
    }
    candidate.prnSteps = { ...candidate.prnSteps, clientMarkedAsPreferred: true };
    return done();
  },
  [`DELETE ${own}/preferredClients/:id`]: (call) => {
    const isLeft = (clientId = 0) => String(linkOf(clientId)) === call.params.id;
    const left = filesOf(call).filter((each) => isLeft(each.facility?.clientId));
    found(left[0], 'application');
    for (const each of left) {
      call.world.complianceFiles.splice(call.world.complianceFiles.indexOf(each), 1);
    }
    const { preferredFacilities } = call.candidate;
    preferredFacilities.splice(preferredFacilities.findIndex(isLeft), 1);
    return done();
  },
};
