import type { StoredPlace } from '@app/core/profile/place-rules';
import type {
  ContactAddresses,
  RadiusAddress,
  RadiusFromType,
  RadiusPreference,
} from '../general-information-records';
import { RADIUS_TYPES } from './radius-filters';

/** What the sheet asks for: a place of its own, or one of the candidate's addresses. */
export interface RadiusDetails {
  readonly miles: string;
  readonly fromType: RadiusFromType | null;
  readonly place: StoredPlace;
  readonly address: StoredPlace & {
    readonly address1: string | null;
    readonly countryId: number | null;
  };
}

export interface AddedRadius {
  readonly preference: RadiusPreference;
  /** Only of a radius around an address. */
  readonly address?: RadiusAddress;
}

export const NO_PLACE: StoredPlace = { stateId: null, city: null, zip: null, zipcodeDataId: null };
export const NO_RADIUS: RadiusDetails = {
  miles: '',
  fromType: null,
  place: NO_PLACE,
  address: { ...NO_PLACE, address1: null, countryId: null },
};

export const isAddress = (type: RadiusFromType | null): type is RadiusAddress['addressType'] =>
  type === 'PERM' || type === 'TEMP';

/** The candidate's address of this kind, as the platform knows it. */
export function storedAddress(
  contact: ContactAddresses,
  type: RadiusAddress['addressType'],
): Omit<RadiusDetails['address'], 'countryId'> {
  const isHome = type === 'PERM';
  return {
    address1: (isHome ? contact.address1 : contact.temporaryAddress) ?? null,
    stateId: (isHome ? contact.stateId : contact.temporaryStateId) ?? null,
    city: (isHome ? contact.city : contact.temporaryAddressCity) ?? null,
    zip: null,
    zipcodeDataId: (isHome ? contact.zipcodeId : contact.temporaryAddressZipCodeId) ?? null,
  };
}

export function toRadius({ miles, fromType, place, address }: RadiusDetails): AddedRadius {
  const { value, label } = RADIUS_TYPES.find((each) => each.value === fromType) ?? {};
  if (!value || !label) throw new Error('A radius is measured from somewhere.');
  const kind = { id: null, miles, fromType: value, fromTypeName: label };
  if (!isAddress(value)) {
    const { stateId, city, zip: zipCode, zipcodeDataId } = place;
    return { preference: { ...kind, stateId, city, zipCode, zipcodeDataId } };
  }
  return {
    preference: { ...kind, zipcodeDataId: null },
    address: {
      address1: address.address1,
      stateId: address.stateId,
      zipCodeDataId: address.zipcodeDataId,
      addressType: value,
    },
  };
}
