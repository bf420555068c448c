/*
 * Works out what a job pays under a given package. The routes find the job, choose the standard
 * package, the one recorded with an application or the one in the body, and leave the sums to
 * weekly-pay.ts. payMaster says which travel allowance a job permits, and recalculate holds the
 * candidate's wish against the same limits. Nothing is saved here: a package sent for
 * recalculation only shapes its reply.
 */
import type { CustomPayPackageDTO } from '../src/app/core/preference/job-preference.ts';
import type { JobPayDetails, JobPayDetailsMaster } from '../src/app/jobs/job-pay-package.ts';
import { Dice } from './data/dice.ts';
import type { Job } from './data/jobs.ts';
import { payPackageOptions } from './data/pay-package.ts';
import { hoursOf, overtimeRates, payDetailsOf } from './data/weekly-pay.ts';
import { applicationFor } from './job-applications.ts';
import { jobOf } from './jobs.ts';
import { type Call, Refusal, require, type Routes } from './service.ts';

const v1 = '/orviamobile-api/v1/insecure/organizations/:organization';
const own = '/orviamobile-api/v2/candidates/:candidate/jobs/:job';
const recalculation = `${v1}/custompaypackage/recalculate/job/:job`;

/** What an application goes with when the candidate has chosen nothing else. */
export const standardPackage: CustomPayPackageDTO = {
  dealSheetHousingTypeId: 'STIPEND',
  benefitIds: [41],
  mobileBenefitIds: [11],
  dealSheetTravelAllowanceTypeId: 'YES',
};

const { benefitsInformation, housingInformation, travelAllowanceInformation } = payPackageOptions;
/**
 * Spread after the pay details in the replies, so these texts win over fields of the same name.
 */
const help = { benefitsInformation, housingInformation, travelAllowanceInformation };

/** Facilities differ in what they allow: some pay no travel allowance, some only a large or small one. */
export function payMaster(job: Job): JobPayDetailsMaster {
  // The seed hangs on the job id alone, because recalculate calls this again and must meet the
  // limits already shown to the app. Another order of draws would change them.
  const dice = new Dice(job.jobId + 30_000);
  const allowance = {
    id: job.jobId,
    ...dice.pick([{ maxValue: 1000 }, { minValue: 100, maxValue: 500 }]),
  };
  return {
    benefits: payPackageOptions.benefits,
    housingTypes: payPackageOptions.housingTypes,
    dealSheetTravelAllowanceDTO: dice.chance(85) ? allowance : null,
    dealSheetPayPackageDetailsDTO: standardPackage,
    displayGreaterThanEightPayRate: true,
    displayGreaterThanFourtyPayRate: true,
  };
}

function recalculate(call: Call<CustomPayPackageDTO>): JobPayDetails {
  const job = jobOf(call as Call<never>);
  require(call.body, 'dealSheetHousingTypeId');
  // With limits of 100 and 500, 99 is refused and 500 passes; with only a maximum of 1000 the
  // lower limit is 0. A job without an allowance has 0 for both, so any positive amount is
  // refused. A missing amount counts as 0 and passes.
  const { minValue, maxValue } = payMaster(job).dealSheetTravelAllowanceDTO ?? {};
  const amount = Number(call.body.totalAmount ?? 0);
  if (amount > 0 && (amount < Number(minValue ?? 0) || amount > Number(maxValue ?? 0))) {
    throw new Refusal(400, 'travel.amount', 'This travel allowance is not possible for this job.');
  }
  return payDetailsOf(job, call.body);
}

/** What a job pays: by its own package, by one that the candidate shapes, and in longer weeks. */
export const payDetailsRoutes: Routes = {
  [`GET ${v1}/job/:job/master/custompaypackage`]: (call) => payMaster(jobOf(call)),
  [`POST ${v1}/jobs/:job/paydetails`]: (call) => ({
    ...payDetailsOf(jobOf(call), standardPackage),
    ...help,
  }),
  [`POST ${own}/paydetails`]: (call) => {
    const job = jobOf(call);
    const recorded = applicationFor(call.candidate, job.jobId)?.payPackage;
    // Covers both a job not applied for and an application without a package. Only a recorded
    // package brings customPayPackage and the modified fields into the reply.
    if (!recorded) return { ...payDetailsOf(job, standardPackage), ...help };
    const saved = { modifiedById: call.candidate.id, modifiedDate: new Date().toISOString() };
    return { ...payDetailsOf(job, recorded), ...help, customPayPackage: true, ...saved };
  },
  [`POST ${recalculation}`]: recalculate,
  [`POST ${recalculation}/estimatepay`]: (call: Call<CustomPayPackageDTO>) => {
    require(call.body, 'shiftHrs_1', 'shiftsPerWeek_1', 'scheduledHrs_1');
    // The first week's fields are turned into numbers for hoursOf, which also takes the job's
    // state.
    const { shiftHrs_1: hours, shiftsPerWeek_1: shifts } = call.body;
    const week = { hours: Number(hours), shifts: Number(shifts) };
    return hoursOf(week, jobOf(call as Call<never>).stateCode);
  },
  // Both paths give the same answer, from the rate alone; neither the job nor the candidate is
  // looked at.
  [`GET ${own}/payRate/:rate/payDetailsWithOvertimeRates`]: ({ params }) =>
    overtimeRates(Number(params.rate)),
  [`GET ${v1}/:job/payRate/:rate/payDetailsWithOvertimeRates`]: ({ params }) =>
    overtimeRates(Number(params.rate)),
};
