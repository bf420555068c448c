import { amountOf } from '@app/core/money';
import type { CustomPayPackageDTO } from '@app/core/preference/job-preference';
import type { JobPayDetails } from '../job-pay-package';

/** The reply names the package that it was reckoned for; where it leaves that out, it was what we asked. */
export function figuresOf(reply: JobPayDetails, asked: CustomPayPackageDTO): JobPayDetails {
  const { dealSheetHousingTypeId, benefitIds, totalAmount } = reply;
  return {
    ...reply,
    dealSheetHousingTypeId: dealSheetHousingTypeId ?? asked.dealSheetHousingTypeId,
    benefitIds: benefitIds?.length ? benefitIds : asked.benefitIds,
    totalAmount: totalAmount ?? asked.totalAmount,
  };
}

/** The deal sheet of an application, from the package that its figures were reckoned for. */
export function dealSheetOf({
  dealSheetHousingTypeId,
  benefitIds,
  totalAmount,
}: JobPayDetails): CustomPayPackageDTO {
  const hasAllowance = (amountOf(totalAmount) ?? 0) > 0;
  return {
    dealSheetHousingTypeId,
    benefitIds,
    dealSheetTravelAllowanceTypeId: hasAllowance ? 'AMOUNT' : 'NONE',
    totalAmount,
    customize: hasAllowance || (benefitIds?.length ?? 0) > 0,
  };
}

/** The same package inside the application, where an allowance of 0 is an amount too. */
export function packageOfApplication(figures: JobPayDetails): JobPayDetails {
  return {
    ...figures,
    dealSheetTravelAllowanceTypeId: figures.totalAmount == null ? 'NONE' : 'AMOUNT',
  };
}
