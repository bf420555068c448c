import type { Locator, Page } from '@playwright/test';
import { FormScreen } from './form.ts';

/** The form of General Information, as a screen of the profile. */
export class GeneralInformation extends FormScreen {
  readonly radiusSheet: Locator;

  constructor(page: Page) {
    super(page, 'app-general-information');
    this.radiusSheet = page.locator('app-radius-preference-add');
  }

  static async open(page: Page): Promise<GeneralInformation> {
    await page.goto('/user/candidate-profile/personalInformation');
    return new GeneralInformation(page);
  }
}
