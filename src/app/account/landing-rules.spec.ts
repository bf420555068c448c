import type { LoginRedirectParams } from '@app/core/notices/notice-ways';
import { destinationAfterSignIn } from './landing-rules';

it.each<[LoginRedirectParams, string | undefined, object?]>([
  [{}, undefined],
  [{ goto: 'home' }, undefined],
  [{ goto: 'job' }, '/user/job'],
  [{ goto: 'shift' }, '/user/job', { fromPerDiem: true }],
  [{ goto: 'job', gotoPage: 'submittals' }, '/user/dashboard'],
  [{ gotoPage: 'my-alerts', preferenceId: '7' }, '/user/my-alerts', { preferenceId: '7' }],
  [{ gotoPage: 'notifications' }, '/user/notifications'],
  [{ subcategory: 'Offered' }, '/user/dashboard', { subcategory: 'Offered' }],
  [
    { gotoPage: 'preferences', subcategory: 'PAY_DETAILS' },
    '/user/preferences',
    { gotoPage: 'preferences', subcategory: 'PAY_DETAILS' },
  ],
])('a sign-in with %o leads to %s', (query, path, queryParams) => {
  const destination = destinationAfterSignIn(query, false);
  expect(destination?.path).toBe(path);
  expect(destination?.queryParams).toEqual(queryParams);
});

it('keeps the subcategory from per-diem candidates', () => {
  const query = { gotoPage: 'assignments', subcategory: 'Offered' };
  expect(destinationAfterSignIn(query, true)).toEqual({ path: '/user/assignments' });
});
