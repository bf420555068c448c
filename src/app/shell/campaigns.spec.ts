import { TestBed } from '@angular/core/testing';
import { ContentApi } from '@app/core/api/content-api';
import { Campaigns } from './campaigns';

describe(Campaigns.name, () => {
  const now = new Date(2024, 2, 15, 14, 5);
  const seen = (lastSeenDate: string) => JSON.stringify([{ id: '2', lastSeenDate }]);

  it.each([
    ['never left by its buttons', 'false', seen('2024-03-15 14:00'), true],
    ['not yet seen in this version of the app', undefined, seen('2024-03-15 14:00'), true],
    ['a new one', '1.0.0', JSON.stringify([{ id: 1, lastSeenDate: '2024-03-15 14:00' }]), true],
    ['seen 47 hours ago', '1.0.0', seen('2024-03-13 15:05'), false],
    ['seen 48 hours ago', '1.0.0', seen('2024-03-13 14:05'), true],
  ])('%s: a campaign that rests for a day', (_, viewed, lastSeen, due) => {
    localStorage.clear();
    if (viewed) localStorage.setItem('hasViewedCampaign', viewed);
    localStorage.setItem('lastSeenCampaign', lastSeen);
    TestBed.configureTestingModule({ providers: [{ provide: ContentApi, useValue: {} }] });
    const campaign = { id: 2, label: 'Winter bonus', displayFrequency: 1 };
    expect(TestBed.inject(Campaigns).isDue(campaign, now)).toBe(due);
  });
});
