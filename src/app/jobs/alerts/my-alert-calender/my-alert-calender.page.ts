import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import {
  type CalendarDateClick,
  FullCalendarComponent,
} from '@app/ui/full-calendar/full-calendar.component';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Availability } from '../availability';

/** A whole month on which the candidate marks the day of availability. */
@Component({
  selector: 'app-my-alert-calender',
  imports: [CustomButtonsComponent, FullCalendarComponent, HeaderComponent, IonContent, IonFooter],
  template: `
    <app-header headerTitle="When are you available?" [isBackButton]="true" />
    <ion-content class="ion-padding">
      <app-full-calendar
        [isFromMyAlert]="true"
        [selectable]="true"
        [singleDateSelect]="true"
        [gotoDate]="today"
        [customOption]="{ showNonCurrentDates: false, fixedWeekCount: false }"
        [dateClick]="choose"
      />
    </ion-content>
    <ion-footer>
      <div class="app-actions">
        <app-custom-buttons
          buttonText="Cancel"
          buttonType="app-btn-primary-outline"
          (click)="leave()"
        />
        <app-custom-buttons
          buttonText="Save"
          buttonType="app-btn-primary-dark"
          [isDisabled]="!selectedDate() || isSaving()"
          (click)="onSave()"
        />
      </div>
    </ion-footer>
  `,
})
export class MyAlertCalenderPage {
  private readonly availability = inject(Availability);
  private readonly router = inject(Router);

  protected readonly today = new Date();
  protected readonly selectedDate = signal<string | undefined>(undefined);
  protected readonly isSaving = signal(false);
  protected readonly choose = ({ selectedDates }: CalendarDateClick): void => {
    this.selectedDate.set(typeof selectedDates === 'string' ? selectedDates : undefined);
  };

  protected async onSave(): Promise<void> {
    const date = this.selectedDate();
    if (!date) return;
    this.isSaving.set(true);
    const isSaved = await this.availability.save(date);
    this.isSaving.set(false);
    if (isSaved) await this.leave();
  }

  protected async leave(): Promise<void> {
    await this.router.navigateByUrl('/user/my-alerts');
  }
}
