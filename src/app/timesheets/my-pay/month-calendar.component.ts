import {
  Component,
  type OnInit,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { IconComponent } from '@app/ui/icon/icon.component';
import { LoadFailedComponent } from '@app/ui/load-failed/load-failed.component';
import { askOnSheet } from '@app/ui/sheet';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ModalController } from '@ionic/angular/modal-controller';
import { TimesheetService } from '../timesheet.service';
import { type StatementMonth, monthNames } from './my-pay.state';

/** Statements are kept from this year on. */
const FIRST_YEAR = 2024;

/** A month whose pay statements are to be listed; those without any can't be chosen. */
@Component({
  selector: 'app-month-calendar',
  imports: [CustomButtonsComponent, IconComponent, LoadFailedComponent],
  templateUrl: './month-calendar.component.html',
  styleUrl: './month-calendar.component.scss',
})
export class MonthCalendarComponent implements OnInit {
  private readonly element = inject(IonModalToken);
  private readonly service = inject(TimesheetService);

  readonly chosen = input<StatementMonth>();

  protected readonly months = monthNames;
  protected readonly selectedYear = linkedSignal(
    () => this.chosen()?.year ?? new Date().getFullYear(),
  );
  protected readonly selectedMonth = linkedSignal(() => this.chosen()?.month);
  protected readonly hasEarlier = computed(() => this.selectedYear() > FIRST_YEAR);
  /** None until they have loaded. */
  protected readonly activeMonth = signal<readonly string[] | undefined>(undefined);
  protected readonly failed = signal(false);
  /** In January the statements of a whole career lie in the years before. */
  protected readonly hint = computed(() => {
    const year = this.selectedYear();
    if (this.selectedMonth() || !this.activeMonth()) return '';
    if (this.activeMonth()?.length) return 'Choose a month.';
    return year < new Date().getFullYear()
      ? `No statements in ${year}.`
      : `No statements in ${year} yet: go back to ${year - 1}.`;
  });

  static open(
    modals: ModalController,
    chosen: StatementMonth | undefined,
  ): Promise<StatementMonth | undefined> {
    return askOnSheet<StatementMonth>(modals, MonthCalendarComponent, {
      name: 'Select Date',
      inputs: { chosen },
      cssClass: 'app-sheet',
    });
  }

  ngOnInit(): void {
    this.getActiveMonth();
  }

  protected changeYear(delta: 1 | -1): void {
    this.selectedYear.update((year) => year + delta);
    this.selectedMonth.set(undefined);
    this.activeMonth.set(undefined);
    this.getActiveMonth();
  }

  protected async onSubmit(): Promise<void> {
    await this.element.dismiss({ month: this.selectedMonth(), year: this.selectedYear() });
  }

  protected async close(): Promise<void> {
    await this.element.dismiss();
  }

  protected getActiveMonth(): void {
    const year = this.selectedYear();
    this.failed.set(false);
    this.service.getActiveStatementMonth(year).subscribe({
      next: (reply) => {
        // Another year may have been chosen since.
        if (year !== this.selectedYear()) return;
        this.activeMonth.set((reply.activeStatementMonths ?? []).map((name) => name.slice(0, 3)));
      },
      error: () => {
        if (year === this.selectedYear()) this.failed.set(true);
      },
    });
  }
}
