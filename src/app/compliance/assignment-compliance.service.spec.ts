import { completionPath, itemPath } from './assignment-compliance.service';

it('names an item with several ids by its license, but completes it by its certificate', () => {
  const item = { label: 'ACLS', jobSubmittalProfLicId: 5, jobSubmittalCertId: 6 };
  expect(itemPath(item)).toEqual({ type: 'jobSubmittalProfLics', id: 5 });
  expect(completionPath(item)).toEqual({ type: 'jobSubmittalCerts', id: 6 });
  const credential = { ...item, jobSubmittalCredentialId: 4 };
  for (const path of [itemPath, completionPath]) {
    expect(path(credential)).toEqual({ type: 'jobSubmittalCredentials', id: 4 });
  }
});
