import {
  adjustMasterData,
  findDropdownDataByIds,
  findProfessionSpecialties,
  getStateCode,
} from './master-data-rules';
import { emptyProfileMasterData } from './profile-master-data';

const option = (value: string | number, label: string) => ({ value, label });
const labels = (options: readonly { label: string }[]) => options.map((each) => each.label);

describe('master data of the profile', () => {
  const data = {
    ...emptyProfileMasterData(),
    jobTypes: [option('PERM', 'Permanent'), option('TRAVEL', 'Travel'), option('PERDIEM', 'PRN')],
    positionTypes: [option(1, 'Permanent'), option(2, 'PRN'), option(3, 'Travel')],
  };

  it('names the job types as the agency does and drops per diem where it has none', () => {
    expect(labels(adjustMasterData(data, true).jobTypes)).toEqual(['Staff', 'Travel', 'PRN']);
    const withoutPerDiem = adjustMasterData(data, false);
    expect(labels(withoutPerDiem.jobTypes)).toEqual(['Staff', 'Travel']);
    expect(labels(withoutPerDiem.positionTypes)).toEqual(['Staff', 'Per Diem', 'Travel']);
  });

  it('finds options in the order of the ids, whether these are numbers or texts', () => {
    const states = [
      { ...option(1, 'Texas'), code: 'TX' },
      { ...option(2, 'Ohio'), code: 'OH' },
    ];
    expect(labels(findDropdownDataByIds(states, [2, 9, 1]))).toEqual(['Ohio', 'Texas']);
    expect(findDropdownDataByIds(states, null)).toEqual([]);
    expect([getStateCode('2', states), getStateCode(3, states)]).toEqual(['OH', null]);
  });

  it('lists the specialties profession by profession', () => {
    const specialties = [
      { ...option(21, 'Clinic'), professionId: 2 },
      { ...option(11, 'Telemetry'), professionId: 1 },
      { ...option(22, 'School'), professionId: 2 },
    ];
    const professions = [option(1, 'RN'), option(2, 'LPN')];
    expect(labels(findProfessionSpecialties(professions, specialties))).toEqual([
      'RN-Telemetry',
      'LPN-Clinic',
      'LPN-School',
    ]);
  });
});
