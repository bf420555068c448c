import type { LicenseSaveForm } from './credentials/credential-records';
import { toFormData } from './form-data';

it('sends the answer "no" and the file, but no empty field', () => {
  const document = new File(['licence'], 'licence.pdf');
  const licence: LicenseSaveForm = {
    professionId: 1,
    stateId: 44,
    licenseUnderReviewOrSuspension: false,
    temporaryLicense: false,
    pendingLicense: true,
    licenceCompact: false,
    expirationDate: null,
    licenseNumber: '',
    document,
  };
  expect(Object.fromEntries(toFormData(licence))).toEqual({
    professionId: '1',
    stateId: '44',
    licenseUnderReviewOrSuspension: 'false',
    temporaryLicense: 'false',
    pendingLicense: 'true',
    licenceCompact: 'false',
    document,
  });
});
