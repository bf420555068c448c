import { type PayPackage, payPackageOptions } from './data/pay-package.ts';
import { type Call, nothing, Refusal, type Routes } from './service.ts';

const base = '/orviamobile-api/v1/candidatepaypackage';
const maxTravelAmount = payPackageOptions.maxTravelAmount;

function save({ candidate, params, body }: Call<Omit<PayPackage, 'id' | 'finalDealSheet'>>) {
  if (params.id !== undefined && params.id !== String(candidate.payPackage?.id)) {
    throw new Refusal(404, 'not.found', 'There is no such pay package.');
  }
  if (Number(body.travelAmount ?? 0) > maxTravelAmount) {
    throw new Refusal(400, 'travel.amount.too.high', `At most $${maxTravelAmount} are possible.`);
  }
  candidate.payPackage = { ...body, id: candidate.id + 50_000, finalDealSheet: false };
  return candidate.payPackage;
}

/** The pay package that a candidate wants by default, and whether applications go out by themselves. */
export const payPackageRoutes: Routes = {
  [`GET ${base}`]: () => payPackageOptions,
  [`GET ${base}/candidate/:candidate/details`]: ({ candidate }) =>
    candidate.payPackage ?? nothing(),
  [`POST ${base}/candidate/:candidate`]: save,
  [`POST ${base}/candidate/:candidate/submittal`]: save,
  [`PUT ${base}/:id/candidate/:candidate`]: save,
  [`PUT ${base}/:id/candidate/:candidate/submittal`]: save,
};
