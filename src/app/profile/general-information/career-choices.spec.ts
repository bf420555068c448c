import { TestBed } from '@angular/core/testing';
import { emptyProfileMasterData } from '@app/core/profile/profile-master-data';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { JobCalls } from '@app/jobs/job-calls';
import { JobFilterCalls } from '@app/jobs/job-filter-calls';
import { of, Subject } from 'rxjs';
import { CandidateProfileService } from '../candidate-profile.service';
import { CareerChoices } from './career-choices';
import { GeneralInformationState } from './general-information.state';
import { GeneralInformationSaving } from './general-information-saving';

const lists = {
  ...emptyProfileMasterData(),
  professions: [
    { value: 1, label: 'Nurse' },
    { value: 2, label: 'Therapist' },
  ],
  specialties: [
    { value: 11, label: 'ICU', professionId: 1 },
    { value: 12, label: 'ER', professionId: 1 },
    { value: 21, label: 'Home Health', professionId: 2 },
  ],
};
const equipment = (...ids: number[]) => ({
  equipments: ids.map((value) => ({ value, label: `Device ${value}` })),
});

describe('the career of a candidate', () => {
  const replies: Subject<ReturnType<typeof equipment>>[] = [];
  let career: Subject<object>;
  let state: GeneralInformationState;
  let choices: CareerChoices;

  beforeEach(() => {
    replies.splice(0);
    const getEquipmentList = () => {
      const reply = new Subject<ReturnType<typeof equipment>>();
      replies.push(reply);
      return reply;
    };
    career = new Subject();
    const jobs = { onSelectOffer: () => career, getPermissionOffering: () => of({}) };
    TestBed.configureTestingModule({
      providers: [
        CareerChoices,
        GeneralInformationSaving,
        GeneralInformationState,
        { provide: CandidateProfileService, useValue: { getEquipmentList } },
        { provide: JobCalls, useValue: jobs },
        { provide: JobFilterCalls, useValue: jobs },
      ],
    });
    state = TestBed.inject(GeneralInformationState);
    choices = TestBed.inject(CareerChoices);
    state.lists.set(lists);
    state.change({
      ...{ offeringId: 'NURSING', professionIds: [1, 2], specialtyIds: [21, 11, 12] },
      ...{ primarySpecialtyId: 11, equipmentInstrumentIds: [5, 6], skillIds: [3] },
    });
  });

  it('keeps what the remaining profession has, by the answer to the latest choice', async () => {
    state.change({ professionIds: [2] });
    const first = choices.onProfessionChange();
    expect(state.info()).toMatchObject({ specialtyIds: [21], primarySpecialtyId: null });
    state.change({ professionIds: [1] });
    const second = choices.onProfessionChange();
    const [older, newer] = replies;
    newer?.next(equipment(6, 7));
    older?.next(equipment(5));
    await Promise.all([first, second]);
    expect(choices.equipments.options()).toEqual(equipment(6, 7).equipments);
    expect(state.info().equipmentInstrumentIds).toEqual([6]);
  });

  it('changes nothing of a record that is only looked at', () => {
    const before = state.info();
    choices.start();
    replies[0]?.next(equipment(9));
    expect(state.info()).toBe(before);
  });

  it('begins anew in another career field, and returns to the former one when nothing is known of it', async () => {
    choices.start();
    const { offeringId, professionIds, specialtyIds, employmentTypeIds } = state.info();
    state.change({ offeringId: 'ALLIED' });
    const change = choices.onOffringChange();
    expect(state.info()).toMatchObject({
      ...{ professionIds: [], specialtyIds: [], primarySpecialtyId: null },
      ...{ equipmentInstrumentIds: null, employmentTypeIds: [], skillIds: [3] },
    });
    expect(choices.professions()).toBeUndefined();

    career.error(new Error('down'));
    await change;
    expect(state.info()).toMatchObject({
      ...{ offeringId, professionIds, specialtyIds, employmentTypeIds },
      ...{ primarySpecialtyId: 11, equipmentInstrumentIds: [5, 6] },
    });
    expect(choices.professions()).toBe(lists.professions);
  });

  it('leaves the rules of the own career in force when the page is left before the others come', async () => {
    const setRules = vi.spyOn(TestBed.inject(PermissionsService), 'setUserInfo');
    const change = choices.onOffringChange();
    choices.leave();
    career.next({ professions: [], jobTypes: [] });
    career.complete();
    await change;
    expect(setRules.mock.calls).toEqual([[]]);
  });

  it('asks once more for choices that couldn’t be fetched', async () => {
    const done = choices.equipments.load([1]);
    replies[0]?.error(new Error('down'));
    await done;
    choices.equipments.retry();
    replies[1]?.next(equipment(5));
    await expect.poll(() => choices.equipments.options()).toEqual(equipment(5).equipments);
    choices.equipments.retry();
    expect(replies).toHaveLength(2);
  });
});
