import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { PlacesApi } from '@app/core/api/places-api';
import { WaitService } from '@app/core/feedback/wait.service';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { type Observable, of } from 'rxjs';
import { RadiusSearchComponent } from './radius-search.component';

const texas = { value: 44, label: 'Texas', code: 'TX' };
const austin = { city: 'Austin', zip: '78701', zipcodeDataId: 7003 };
const preference: JobPreferenceRecord = {
  weeklyPay: 2000,
  // As older versions stored it: ids in place of records.
  radiusPref: [
    { selectedType: 'city', selectedState: 44, zipCodeDataId: 7003, radiusInMiles: '50' },
  ],
};

describe('the radius around a place', () => {
  const dismiss = vi.fn<(result?: JobPreferenceRecord) => void>();
  let sheet: ComponentFixture<RadiusSearchComponent>;
  let page: HTMLElement;

  beforeEach(async () => {
    dismiss.mockReset();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: IonModalToken, useValue: { dismiss } },
        { provide: PlacesApi, useValue: { getCityZipDataToSearch: () => of([austin]) } },
        { provide: WaitService, useValue: { wrap: (request: Observable<unknown>) => request } },
      ],
    });
    sheet = TestBed.createComponent(RadiusSearchComponent);
    sheet.componentRef.setInput('orgStates', [texas]);
    sheet.componentRef.setInput('selectedJobPref', preference);
    page = sheet.nativeElement as HTMLElement;
    await sheet.whenStable();
  });

  async function tap(text: string): Promise<void> {
    const name = (each: HTMLElement) => each.textContent.trim() || each.ariaLabel;
    [...page.querySelectorAll('button')].find((each) => name(each) === text)?.click();
    await sheet.whenStable();
  }

  it('reads what older versions stored, and saves it in full', async () => {
    expect(page.textContent).toMatch(/Texas[^]*Austin-78701/);
    await tap('Save');
    const [saved] = dismiss.mock.lastCall ?? [];
    expect(saved).toMatchObject({ weeklyPay: 2000, radius: '50', zipCodeDataId: 7003 });
    expect(saved).toMatchObject({ statesList: [texas], addressData: [austin] });
  });

  it.each(['', '0', 'abc'])('takes no distance of "%s"', async (miles) => {
    const field = page.querySelector<HTMLInputElement>('input.app-box');
    if (field) field.value = miles;
    field?.dispatchEvent(new Event('input'));
    await sheet.whenStable();
    await tap('Save');
    expect(dismiss).not.toHaveBeenCalled();
  });

  it('changes the preference on the way back only after a reset', async () => {
    await tap('Back');
    expect(dismiss).toHaveBeenLastCalledWith();
    await tap('Reset');
    expect(page.textContent).toContain('Choose a state first.');
    await tap('Back');
    const [saved] = dismiss.mock.lastCall ?? [];
    expect(saved).toMatchObject({ radiusPref: null, radius: null, zipCodeDataId: null });
  });
});
