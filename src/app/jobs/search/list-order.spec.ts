import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { JobType, SortField } from '@app/core/options';
import { ListOrder } from './list-order';

describe(ListOrder.name, () => {
  const nurse = { offerings: [{ value: 'NURSING', label: 'Nursing' }] };
  const candidate = { ACCESS_TOKEN: 'token', sortOnRegisteredUser: 'postedDate' };
  const visitor = { sortOnUnregisteredUser: 'postedDate' };

  it.each([
    { who: candidate, jobType: JobType.Travel, order: 'Recently Posted' },
    { who: candidate, jobType: JobType.Local, order: 'Closest To Home' },
    { who: candidate, jobType: JobType.PerDiem, order: 'Closest To Home' },
    { who: visitor, jobType: JobType.Local, order: 'Recently Posted' },
    { who: visitor, jobType: JobType.PerDiem, order: 'All Facilities' },
    { who: {}, jobType: JobType.Staff, order: 'Highest Pay' },
  ])('of $jobType jobs for $who is $order', ({ who, jobType, order }) => {
    localStorage.clear();
    for (const [key, value] of Object.entries(who)) localStorage.setItem(key, value);
    TestBed.configureTestingModule({ providers: [provideHttpClient(), ListOrder] });
    const list = TestBed.inject(ListOrder);
    list.suit(jobType, nurse);
    expect(list.choices().find(({ value }) => value === list.field())?.label).toBe(order);
  });

  it('of what was found for somebody leaves that of the own search alone', () => {
    localStorage.clear();
    localStorage.setItem('ACCESS_TOKEN', 'token');
    TestBed.configureTestingModule({ providers: [provideHttpClient(), ListOrder] });
    const list = TestBed.inject(ListOrder);
    const found = { ...nurse, ownSearch: JSON.stringify(nurse) };
    list.suit(JobType.Travel, found);
    list.choose(SortField.RecentlyPosted);
    const orders = [nurse, found].map((search) => {
      list.suit(JobType.Travel, search);
      return list.field();
    });
    expect(orders).toEqual([SortField.HighestPay, SortField.RecentlyPosted]);
  });
});
