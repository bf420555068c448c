import type { UserInfo } from '@app/core/session/session-records';
import type {
  ListedShift,
  PrnConfirmTemplate,
  ShiftConfirmationDetails,
  ShiftOfferDecision,
  ShiftRequestBody,
} from '../../shift-records';

export interface ShiftConfirmationForm {
  /** The day as `toDateString` writes it, or "YYYY-MM-DD" once it was picked. */
  readonly date: string | null;
  readonly initials: string | null;
  readonly fullName: string | null;
}

interface Confirmation {
  readonly shift: ListedShift;
  readonly shiftDetails: ShiftConfirmationDetails;
  readonly templateDetails: PrnConfirmTemplate;
}

/** What the candidate most likely signs with. */
export function ownSignature({
  firstName,
  lastName,
}: Partial<UserInfo>): Omit<ShiftConfirmationForm, 'date'> {
  const names = [firstName, lastName].filter((name): name is string => Boolean(name));
  return {
    initials: names.map((name) => name.charAt(0)).join(''),
    fullName: names.join(' '),
  };
}

export function shiftRequest(
  confirmation: Confirmation,
  signature: ShiftConfirmationForm,
): ShiftRequestBody {
  return { ...signed(confirmation, signature), accept: true, prnSubmittalStatus: null };
}

/** With a reason the offer is declined. */
export function offerDecision(
  confirmation: Confirmation,
  signature: ShiftConfirmationForm,
  reason?: string,
): ShiftOfferDecision {
  const { orderCandidateId, orderId } = confirmation.shift;
  return {
    ...signed(confirmation, signature),
    orderCandidateId,
    orderId,
    ...(reason === undefined
      ? { accept: true, prnSubmittalStatus: 'CONFIRMED' }
      : { accept: false, prnSubmittalStatus: 'WITHDRAWN', reason }),
  };
}

function signed(
  { shift, shiftDetails, templateDetails }: Confirmation,
  signature: ShiftConfirmationForm,
) {
  const { bodyData, footerData, headerData, documentNamingConvention } = templateDetails;
  const { offeringId, subOfferingId, hourlyPay, payRateId } = shiftDetails;
  const { shiftId } = shift;
  const document = { bodyData, footerData, headerData, documentNamingConvention };
  return { ...signature, ...document, offeringId, subOfferingId, shiftId, hourlyPay, payRateId };
}
