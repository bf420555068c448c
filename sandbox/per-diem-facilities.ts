import type { FacilityShiftDetails } from '../src/app/perdiem/facility-records.ts';
import type { FacilityShiftsRequest } from '../src/app/jobs/calls/job-replies.ts';
import type { ProfessionAndSpecialty } from '../src/app/profile/employment-info.ts';
import type { Candidate } from './data/candidates.ts';
import { Dice } from './data/dice.ts';
import type { Facility } from './data/facilities.ts';
import { type FacilityFile, takesNobodyNew } from './data/facility-files.ts';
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
import { offerOf } from './per-diem-shifts.ts';
import { type Call, Refusal, type Routes, found } from './service.ts';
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

const fileOf = (world: World, candidate: Candidate, clientId: number) =>
  world.facilityFiles.find(
    (each) => each.candidateId === candidate.id && each.clientId === clientId,
  );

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
  const file = candidate && fileOf(world, candidate, facility.clientId);
  return {
    clientName: facility.clientName,
    city: facility.city,
    state: facility.state,
    latitude: facility.latitude,
    longitude: facility.longitude,
    profession: labelOf(professions, Number(body.professionId)),
    specialty: labelOf(specialties, specialtyId),
    displayMobileCompliance: file !== undefined,
    displayWithdrawFacility: file !== undefined,
    preferredClient: file !== undefined,
    candidateClientId: file ? world.facilityFiles.indexOf(file) + 1 : null,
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
    webSite: 'www.example.com/careers',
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

function listed(world: World, file: FacilityFile) {
  const { clientId, specialtyId, compliancePercent, noOfItemExpiring } = file;
  const specialty = found(
    specialties.find((each) => each.value === specialtyId),
    'specialty',
  );
  const facility = found(
    world.facilities.find((each) => each.clientId === clientId),
    'facility',
  );
  return {
    clientId,
    clientName: facility.clientName,
    hasClientImage: facility.hasClientImage,
    city: facility.city,
    state: facility.state,
    stateCode: facility.stateCode,
    favoriteClient: clientId === 502,
    professionId: specialty.professionId,
    profession: labelOf(professions, specialty.professionId),
    specialtyId,
    specialty: specialty.label,
    jobType: 'Per Diem',
    compliancePercent,
    noOfItemExpiring,
  };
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

  [`POST ${own}/facilities`]: ({
    world,
    candidate,
    body,
  }: Call<{ facilityType: 'UNLOCKED' | 'LOCKED' }>) =>
    world.facilityFiles
      .filter((each) => each.candidateId === candidate.id)
      .filter((each) => (each.compliancePercent === 100) === (body.facilityType === 'UNLOCKED'))
      .map((each) => listed(world, each)),

  [`GET ${service}/prn/shift/unlock/candidate/:candidate/client/:client/specialty/:specialty`]: (
    call,
  ) => {
    const { clientId } = facilityOf(call);
    const { specialtyIds } = call.candidate.generalInformation;
    const isNew = !specialtyIds?.includes(Number(call.params.specialty));
    if (isNew && takesNobodyNew.includes(clientId)) {
      throw new Refusal(409, 'specialty.mismatch', 'Your specialty does not match this facility.');
    }
  },
  [`PATCH ${own}/professionAndSpecialty`]: ({ candidate, body }: Call<ProfessionAndSpecialty>) => {
    candidate.generalInformation = { ...candidate.generalInformation, ...body };
    return candidate.generalInformation;
  },
  'POST /compliance-service/v1/candidate/:candidate/preferredClients/:client/preferred': (call) => {
    const { world, candidate, query } = call;
    const { clientId } = facilityOf(call);
    const specialtyId = Number(query.specialtyId);
    if (fileOf(world, candidate, clientId)) return;
    const begun = { compliancePercent: 0, noOfItemExpiring: 0 };
    world.facilityFiles.push({ candidateId: candidate.id, clientId, specialtyId, ...begun });
    candidate.preferredFacilities.push(clientId);
    candidate.prnSteps = { ...candidate.prnSteps, clientMarkedAsPreferred: true };
  },
  [`DELETE ${own}/preferredClients/:id`]: ({ world, candidate, params }) => {
    const file = found(world.facilityFiles[Number(params.id) - 1], 'application');
    if (file.candidateId !== candidate.id) {
      throw new Refusal(403, 'access.denied', 'This belongs to somebody else.');
    }
    world.facilityFiles.splice(world.facilityFiles.indexOf(file), 1);
    const { preferredFacilities } = candidate;
    preferredFacilities.splice(preferredFacilities.indexOf(file.clientId), 1);
  },
};
