import { HttpErrorResponse } from '@angular/common/http';
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, FormField, FormRoot } from '@angular/forms/signals';
import { type FormSaving, saveWith } from '@app/core/forms/save-with';
import type { ProfileFieldPermission } from '@app/core/profile/profile-field-permissions';
import { setProfileFormPermissions } from '@app/core/profile/profile-form-permissions';
import { platformError } from '@app/core/requests/failures';
import { SessionStore } from '@app/core/session/session-store';
import { provideIonicAngular } from '@ionic/angular/provide';
import { page } from 'vitest/browser';
import { CustomCheckboxComponent } from '../custom-checkbox/custom-checkbox.component';
import { CustomSelectComponent } from '../custom-select/custom-select.component';
import { DateFieldComponent } from '../date-field/date-field.component';
import { RadioGroupComponent, YES_NO } from '../radio-group/radio-group.component';
import { TextAreaComponent } from '../text-area/text-area.component';
import { TextFieldComponent } from '../text-field/text-field.component';
import { ToggleFieldComponent } from '../toggle-field/toggle-field.component';
import { ShownDirective } from './shown.directive';

/** Thirty fields by their widget; each is named as its permission keys are. */
const widgets = {
  text: [
    'FRST_NM',
    'MIDDLE_NM',
    'FRST_LN',
    'EMAIL',
    'SSN',
    'PRI_EXP',
    'PA',
    'EMR_CN',
    'EMR_CEMAIL',
  ],
  phone: ['PHONE', 'EMR_CPN'],
  area: ['DES_TR_AREA'],
  day: ['DOB', 'DT_AVL'],
  one: ['PS', 'PRMADDCNTRY', 'BTTC', 'PCM', 'EMR_STATE', 'EMR_RELN_CNT', 'PRI_SPECIALTY'],
  several: ['PROFESSION', 'SPECIALTY', 'SKILLS', 'COMP_CHARTING', 'SHIFT_PREF', 'EQU_INST'],
  yesNo: ['CMPT_REG'],
  box: ['EMP_TYPE'],
  toggle: ['STATE_PREF'],
} as const;
type Fields<Widget extends keyof typeof widgets, Value> = Record<
  (typeof widgets)[Widget][number],
  Value | null
>;
type Profile = Fields<'text' | 'phone' | 'area' | 'day', string> &
  Fields<'one', number> &
  Fields<'several', readonly number[]> &
  Fields<'yesNo' | 'box' | 'toggle', boolean>;

const names = Object.values(widgets).flat();
const viewKeys = names.map((name) => `PERSONAL_INFO_VIEW_${name}` as const);
const requiredKeys = names.map((name) => `PERSONAL_INFO_REQ_${name}` as const);

const empty = {
  ...Object.fromEntries(names.map((name) => [name, null])),
  // What a person reads in an unticked box.
  EMP_TYPE: false,
  STATE_PREF: false,
} as unknown as Profile;
const options = [
  { label: 'Texas', value: 1 },
  { label: 'Ohio', value: 2 },
];

@Component({
  imports: [
    CustomCheckboxComponent,
    CustomSelectComponent,
    DateFieldComponent,
    FormField,
    FormRoot,
    RadioGroupComponent,
    ShownDirective,
    TextAreaComponent,
    TextFieldComponent,
    ToggleFieldComponent,
  ],
  template: `
    <form class="app-form" style="height: 100dvh; overflow: auto" [formRoot]="profileForm">
      @for (name of widgets.text; track name) {
        <app-text-field
          *appShown="profileForm[name]"
          [label]="name"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.phone; track name) {
        <app-text-field
          *appShown="profileForm[name]"
          [label]="name"
          mask="(000) 000-0000"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.area; track name) {
        <app-text-area
          *appShown="profileForm[name]"
          [label]="name"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.day; track name) {
        <app-date-field
          *appShown="profileForm[name]"
          [label]="name"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.one; track name) {
        <app-custom-select
          *appShown="profileForm[name]"
          [label]="name"
          [multiSelect]="false"
          [dataList]="options"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.several; track name) {
        <app-custom-select
          *appShown="profileForm[name]"
          [label]="name"
          [dataList]="options"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.yesNo; track name) {
        <app-radio-group
          *appShown="profileForm[name]"
          [label]="name"
          [options]="yesNo"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.box; track name) {
        <custom-checkbox
          *appShown="profileForm[name]"
          [label]="name"
          [formField]="profileForm[name]"
        />
      }
      @for (name of widgets.toggle; track name) {
        <app-toggle-field
          *appShown="profileForm[name]"
          [label]="name"
          [formField]="profileForm[name]"
        />
      }
      <p class="app-error" role="alert">{{ saving.refusal() }}</p>
      <button type="submit">Send</button>
    </form>
  `,
})
class ProfilePage {
  protected readonly widgets = widgets;
  protected readonly options = options;
  protected readonly yesNo = YES_NO;

  readonly send = vi.fn<(profile: Profile) => Promise<void>>(() => Promise.resolve());
  readonly profile = signal(empty);
  readonly saving: FormSaving = saveWith({
    send: () => this.send(this.profile()),
    refused: (error) =>
      platformError(error).errorCode === 'EMAIL_EXISTS'
        ? { fieldTree: this.profileForm.EMAIL, kind: 'taken', message: 'Already in use.' }
        : undefined,
  });
  readonly profileForm = form(
    this.profile,
    (path) => {
      for (const name of names) {
        setProfileFormPermissions<unknown>(path[name], {
          section: 'PERSONAL_INFORMATION',
          viewKey: `PERSONAL_INFO_VIEW_${name}`,
          requiredKey: `PERSONAL_INFO_REQ_${name}`,
        });
      }
    },
    { submission: this.saving },
  );
}

const grant = (keys: readonly ProfileFieldPermission[]) =>
  TestBed.inject(SessionStore).setUserInfo({
    candidateId: 1,
    permissions: { PERSONAL_INFORMATION: keys },
  });
const field = (name: string) => page.getByRole('combobox', { name });
const saveSheet = async () => {
  const button = page.getByRole('button', { name: 'Save' });
  await button.click();
  await expect.element(button).not.toBeInTheDocument();
};
const press = () => page.getByRole('button', { name: 'Send' }).click();

function openForm(): ProfilePage {
  localStorage.clear();
  TestBed.configureTestingModule({
    providers: [provideIonicAngular({ mode: 'ios', animated: false, useSetInputAPI: true })],
  });
  return TestBed.createComponent(ProfilePage).componentInstance;
}

describe('A form of thirty fields that the agency rules', () => {
  it('shows and requires what is granted, also when the rules arrive late or change', async () => {
    const { send, profileForm } = openForm();
    expect(names).toHaveLength(30);
    await press();
    expect(send).toHaveBeenCalledOnce();

    grant([...viewKeys, ...requiredKeys]);
    await expect.poll(() => document.querySelectorAll('.app-field').length).toBe(30);
    expect(document.querySelectorAll('.app-error[id]')).toHaveLength(0);
    await press();
    expect(send).toHaveBeenCalledOnce();
    // An unticked box is an answer.
    await expect.poll(() => document.querySelectorAll('.app-error[id]').length).toBe(28);
    const first = page.getByRole('textbox', { name: 'FRST_NM' });
    await expect.element(first).toHaveFocus();
    await expect.element(first).toHaveAccessibleDescription('This field is required.');

    grant(['PERSONAL_INFO_VIEW_EMAIL', ...requiredKeys.filter((key) => !key.endsWith('_EMAIL'))]);
    await expect.poll(() => document.querySelectorAll('.app-field').length).toBe(1);
    expect(profileForm().valid()).toBe(true);
  });

  it('sends back what nobody touched exactly as it came, and what was changed in its form', async () => {
    const { send, profileForm } = openForm();
    const loaded: Profile = {
      ...empty,
      FRST_NM: 'Ann',
      PHONE: '5125550199',
      EMR_CPN: '+44 20 7946 0958',
      DOB: '1990-05-31T00:00:00.000',
      PS: 99,
      PCM: 1,
      SKILLS: [77, 1],
      SHIFT_PREF: [2, 1],
    };
    profileForm().reset(loaded);
    grant(viewKeys);
    await expect.element(page.getByLabelText('PHONE')).toHaveValue('(512) 555-0199');
    await expect.element(page.getByLabelText('EMR_CPN')).toHaveValue('+44 20 7946 0958');
    await expect.element(field('DOB')).toHaveTextContent('05/31/1990');

    // A sheet that is opened and saved without a change is no change.
    await field('SHIFT_PREF').click();
    await saveSheet();
    expect(profileForm().dirty()).toBe(false);
    await press();
    expect(send).toHaveBeenLastCalledWith(loaded);

    await page.getByLabelText('PHONE').fill('5125550100');
    await field('SKILLS').click();
    await page.getByRole('option', { name: 'Ohio' }).click();
    await saveSheet();
    await field('PCM').click();
    await page.getByRole('option', { name: 'Ohio' }).click();
    await saveSheet();
    await page.getByRole('radio', { name: 'No' }).click();
    await page.getByRole('switch', { name: 'STATE_PREF' }).click();
    expect(profileForm().dirty()).toBe(true);
    await press();
    expect(send).toHaveBeenLastCalledWith({
      ...loaded,
      PHONE: '(512) 555-0100',
      SKILLS: [2, 1, 77],
      PCM: 2,
      CMPT_REG: false,
      STATE_PREF: true,
    });
  });

  it('counts a field as touched once its sheet or calendar is closed', async () => {
    openForm();
    grant([...viewKeys, ...requiredKeys]);
    for (const [name, close] of [
      ['PS', 'Back'],
      ['DOB', 'Cancel'],
    ] as const) {
      await expect.element(field(name)).toHaveAttribute('aria-invalid', 'false');
      await field(name).click();
      await page.getByRole('button', { name: close }).click();
      await expect.element(field(name)).toHaveAttribute('aria-invalid', 'true');
    }
  });

  it('keeps everything after a refusal, says why, and can be saved again', async () => {
    const { send, profileForm } = openForm();
    grant(viewKeys);
    const error = { errorMessage: 'The state doesn’t fit the city.' };
    send.mockRejectedValueOnce(new HttpErrorResponse({ status: 400, error }));
    await page.getByLabelText('FRST_NM').fill('Ann');
    await press();
    await expect.element(page.getByRole('alert')).toHaveTextContent(error.errorMessage);
    expect(profileForm().dirty()).toBe(true);
    await press();
    await expect.element(page.getByRole('alert')).toHaveTextContent('');
    expect(send).toHaveBeenCalledTimes(2);
    expect(profileForm().dirty()).toBe(false);

    const taken = { status: 400, error: { errorCode: 'EMAIL_EXISTS' } };
    send.mockRejectedValueOnce(new HttpErrorResponse(taken));
    await press();
    await expect
      .element(page.getByLabelText('EMAIL', { exact: true }))
      .toHaveAccessibleDescription('Already in use.');
  });

  it('says no more why it was refused once it shows a record anew', async () => {
    const { send, profileForm } = openForm();
    grant(viewKeys);
    const error = { errorMessage: 'Too long.' };
    send.mockRejectedValueOnce(new HttpErrorResponse({ status: 400, error }));
    await press();
    await expect.element(page.getByRole('alert')).toHaveTextContent('Too long.');
    profileForm().reset({ ...empty });
    await expect.element(page.getByRole('alert')).toHaveTextContent('');
    await page.getByLabelText('FRST_NM').fill('Ann');
    await expect.element(page.getByRole('alert')).toHaveTextContent('');
  });
});
