import { Component, inject, input } from '@angular/core';
import { FormField, submit } from '@angular/forms/signals';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { FormPage } from '@app/core/forms/unsaved-changes';
import { CustomCheckboxComponent } from '@app/ui/custom-checkbox/custom-checkbox.component';
import { ShownDirective } from '@app/ui/field/shown.directive';
import { FormFrameComponent } from '@app/ui/form-frame/form-frame.component';
import { RadioGroupComponent } from '@app/ui/radio-group/radio-group.component';
import { FormSectionComponent } from '../../section-parts/form-section.component';
import { ResumePlaceComponent } from '../place/resume-place.component';
import { ResumeFormStart } from '../resume-form-start';
import { EmploymentFieldComponent } from './employment-field.component';
import { PARTS, WHEN_AND_WHERE } from './employment-fields';
import { EmploymentHistoryState } from './employment-history.state';

/** One employment of the candidate, in healthcare or elsewhere, or a gap between two. */
@Component({
  selector: 'app-employment-history-add-edit',
  imports: [
    CustomCheckboxComponent,
    EmploymentFieldComponent,
    FormField,
    FormSectionComponent,
    RadioGroupComponent,
    FormFrameComponent,
    ResumePlaceComponent,
    ShownDirective,
  ],
  providers: [EmploymentHistoryState, ResumeFormStart],
  templateUrl: './employment-history-add-edit.page.html',
  styleUrl: './employment-history-add-edit.page.scss',
})
export class EmploymentHistoryAddEditPage implements FormPage {
  protected readonly overlays = inject(OverlayService);
  protected readonly start = inject(ResumeFormStart);
  protected readonly state = inject(EmploymentHistoryState);

  /** From the address; none for a new entry. */
  readonly employmentHistoryId = input<string>();

  readonly draft = this.state.draft;

  protected readonly whenAndWhere = WHEN_AND_WHERE;
  protected readonly parts = PARTS;

  /** Who comes back to a kept page finds the record that it had. */
  ionViewWillEnter(): void {
    const record = this.start.takeRecord('employmentHistory') ?? this.state.record();
    this.state.record.set(this.employmentHistoryId() ? record : undefined);
    if (this.employmentHistoryId() && !record) this.overlays.navigateBack();
    else void this.state.load();
  }

  hasUnsavedChanges(): boolean {
    return this.state.form().dirty();
  }

  protected async saveEmpHistoryForm(): Promise<void> {
    await submit(this.state.form);
  }

  protected showPopover(event: Event): void {
    void this.overlays.showInfoPopover(
      event,
      'To ensure you meet the experience and qualifications for applied jobs, your employment history from the last 7 years is required for verification.',
    );
  }
}
