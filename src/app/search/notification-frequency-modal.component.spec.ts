import { HttpErrorResponse } from '@angular/common/http';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { of } from 'rxjs';
import type { JobAlertPreference } from './job-alert-records';
import { MyAlertService } from './my-alert.service';
import {
  type AlertFrequencyChoice,
  NotificationFrequencyModalComponent,
  type NotificationFrequencySettings,
} from './notification-frequency-modal.component';

const frequencies = [
  { value: 1, label: 'Real Time', code: 'REAL_TIME ' },
  { value: 2, label: 'Daily', code: 'DAILY' },
  { value: 3, label: 'Weekly', code: 'WEEKLY' },
];
const jobTypes = [
  { value: 'PERDIEM', label: 'Per Diem' },
  { value: 'TRAVEL', label: 'Travel' },
];
const weekly = { alertName: 'Close to home', frequencyCode: 'WEEKLY' } as JobAlertPreference;

describe('naming a job alert', () => {
  const dismiss = vi.fn();
  const presentErrorToast = vi.fn();
  const saveAction = vi.fn<(choice: AlertFrequencyChoice) => Promise<JobAlertPreference>>();
  let sheet: ComponentFixture<NotificationFrequencyModalComponent>;
  let page: HTMLElement;

  async function open(settings: Partial<NotificationFrequencySettings>): Promise<void> {
    for (const each of [dismiss, presentErrorToast, saveAction]) each.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: IonModalToken, useValue: { dismiss } },
        { provide: FeedbackService, useValue: { presentErrorToast } },
        {
          provide: MyAlertService,
          useValue: { alertNameValidations: (name: string) => of(name === 'Taken') },
        },
      ],
    });
    sheet = TestBed.createComponent(NotificationFrequencyModalComponent);
    sheet.componentRef.setInput('settings', {
      frequenciesList: frequencies,
      jobTypeList: jobTypes,
      saveAction,
      ...settings,
    });
    page = sheet.nativeElement as HTMLElement;
    await sheet.whenStable();
  }

  const save = () => [...page.querySelectorAll('button')].at(-1);
  const radios = () => [...page.querySelectorAll('label:has([type=radio])')] as HTMLElement[];
  const texts = () => radios().map((each) => each.textContent.trim());

  async function tap(text: string): Promise<void> {
    radios()[texts().indexOf(text)]?.click();
    await sheet.whenStable();
  }

  async function write(name: string): Promise<void> {
    const field = page.querySelector<HTMLInputElement>('.app-box');
    if (!field) return;
    field.value = name;
    field.dispatchEvent(new Event('input'));
    field.dispatchEvent(new Event('blur'));
    await sheet.whenStable();
  }

  it('asks for a free name, a job type and a frequency before it saves', async () => {
    await open({ selectedJobTypeItem: 'TRAVEL' });
    await tap('Weekly');
    for (const [name, isRefused] of [
      ['   ', true],
      ['Taken', true],
      [' Nights ', false],
    ] as const) {
      await write(name);
      expect(save()?.disabled, name).toBe(isRefused);
    }
    await tap('Travel');
    expect(save()?.disabled, 'without a job type').toBe(true);
    await tap('Travel');

    saveAction.mockResolvedValue(weekly);
    save()?.click();
    await sheet.whenStable();
    expect(saveAction).toHaveBeenCalledWith({
      alertName: 'Nights',
      frequencyId: 3,
      frequencyCode: 'WEEKLY',
      selectedJobType: jobTypes[1],
    });
    expect(dismiss).toHaveBeenCalledWith(weekly, 'done');
  });

  it('offers quick frequencies for per diem, and asks for the choice again', async () => {
    await open({ savedAlert: weekly, selectedJobTypeItem: 'TRAVEL' });
    expect(save()?.disabled).toBe(false);
    await tap('Per Diem');
    expect(texts()).toEqual(['Travel', 'Per Diem', 'Real Time', 'Daily']);
    await tap('Travel');
    expect(texts()).toContain('Weekly');
    expect(save()?.disabled).toBe(true);
  });

  it.each([
    { errorCode: 'alert.name.exists', toasts: 0 },
    { errorCode: 'server.error', toasts: 1 },
  ])('stays open when saving fails with $errorCode', async ({ errorCode, toasts }) => {
    await open({ savedAlert: weekly, jobTypeList: [] });
    const error = { errorCode, errorMessage: 'No.' };
    saveAction.mockRejectedValue(new HttpErrorResponse({ status: 409, error }));
    save()?.click();
    await sheet.whenStable();
    expect(dismiss).not.toHaveBeenCalled();
    expect(presentErrorToast).toHaveBeenCalledTimes(toasts);
    expect(save()?.disabled).toBe(false);
  });
});
