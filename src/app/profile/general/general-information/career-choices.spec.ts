import { TestBed } from '@angular/core/testing';
import { emptyProfileMasterData } from '@app/core/profile/profile-master-data';
import { JobService } from '@app/jobs/job.service';
import { NEVER, Subject, of } from 'rxjs';
import { CandidateProfileService } from '../../candidate-profile.service';
import { CareerChoices } from './career-choices';
import { GeneralInformationSaving } from './general-information-saving';
import { GeneralInformationState } from './general-information.state';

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
  let state: GeneralInformationState;
  let choices: CareerChoices;

  beforeEach(() => {
    replies.splice(0);
    const getEquipmentList = () => {
      const reply = new Subject<ReturnType<typeof equipment>>();
      replies.push(reply);
      return reply;
    };
    const jobs = { onSelectOffer: () => NEVER, getPermissionOffering: () => of({}) };
    TestBed.configureTestingModule({
      providers: [
        CareerChoices,
        GeneralInformationSaving,
        GeneralInformationState,
        { provide: CandidateProfileService, useValue: { getEquipmentList } },
        { provide: JobService, useValue: jobs },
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

  it('begins anew in another career field, but for what every career has', () => {
    state.change({ offeringId: 'ALLIED', employmentTypeIds: ['TRAVEL'] });
    void choices.onOffringChange();
    expect(state.info()).toMatchObject({
      ...{ professionIds: [], specialtyIds: [], primarySpecialtyId: null },
      ...{ equipmentInstrumentIds: null, employmentTypeIds: [], skillIds: [3] },
    });
  });
});
