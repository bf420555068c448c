import { HttpErrorResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { formatDate, getDate } from '@app/core/calculations';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { LastNotice } from '@app/core/notices/last-notice';
import { isPastShift, type Notice } from '@app/core/notices/notice';
import { isSameId } from '@app/core/same-id';
import { JobService } from '@app/jobs/job.service';
import { ScheduleService } from '@app/perdiem/schedule.service';
import { ScheduleDoor } from '@app/perdiem/schedule-door';
import { ShiftService } from '@app/perdiem/shift.service';
import { ShiftActions } from '@app/perdiem/shift-actions';
import type { PrnShiftDetail, PrnSubmittalStatusRecord } from '@app/perdiem/shift-records';
import { noneIfUnknown, NoticePages } from './notice-pages';
import { type ShiftStep, stepByLook, stepWithoutLook } from './shift-steps';

const GONE = 'This shift is no longer available.';

interface Shift {
  readonly orderId: number;
  readonly day: Date;
}

/** Leads from a notification to its per-diem shift, which may be somebody else's by the time it is tapped. */
@Service()
export class ShiftRedirection {
  private readonly actions = inject(ShiftActions);
  private readonly feedback = inject(FeedbackService);
  private readonly jobs = inject(JobService);
  private readonly lastNotice = inject(LastNotice);
  private readonly pages = inject(NoticePages);
  private readonly schedule = inject(ScheduleDoor);
  private readonly scheduled = inject(ScheduleService);
  private readonly shifts = inject(ShiftService);

  /** `status` is what the notification says of the shift. False when the platform knows no such shift. */
  async prnNotificationRedirection(
    status: string,
    { orderId: id, shiftDate }: Notice,
  ): Promise<boolean> {
    const orderId = Number(id);
    if (!orderId) return false;
    const day = getDate(shiftDate ?? (await this.message(orderId))?.shiftDate);
    if (!day) return false;
    const shift = { orderId, day };
    const step =
      stepWithoutLook(status, isPastShift(shift.day)) ??
      stepByLook(status, await this.standing(orderId));
    return this.take(step, shift);
  }

  private async take(step: ShiftStep, shift: Shift): Promise<boolean> {
    switch (step) {
      case 'nothing':
        return true;
      case 'refuse':
        await this.lastNotice.tell(GONE);
        return true;
      case 'refuse, then schedule':
        await this.lastNotice.tell(GONE);
        await this.openSchedule(shift);
        return true;
      case 'open shifts':
        return this.suggestOthers(shift);
      case 'already yours': {
        const name = await this.name(shift);
        if (!name) return false;
        await this.lastNotice.tell(`You are already associated to ${name}.`);
        await this.openSchedule(shift);
        return true;
      }
      case 'booked shift':
        return this.showBookedShift(shift);
      case 'offer':
        return this.showOffer(shift);
      case 'schedule':
        await this.openSchedule(shift);
        return true;
      case 'search':
        await this.jobs.savePreferanceOnPRNRedirect();
        return true;
    }
  }

  private async suggestOthers(shift: Shift): Promise<boolean> {
    const name = await this.name(shift);
    if (!name) return false;
    await this.lastNotice.tell(`The ${name} is no longer available. Let’s look for more options.`);
    await this.openSchedule();
    return true;
  }

  /** Above the schedule, which the person finds there afterwards. */
  private async showBookedShift(shift: Shift): Promise<boolean> {
    const details = await this.details(shift);
    if (details === 'no specialty') {
      const msg = 'Client does not have any specialty matching to the Candidate.';
      void this.feedback.presentErrorToast({ msg });
      await this.openSchedule(shift);
      return true;
    }
    if (!details) return false;
    if (await this.openSchedule(shift)) void this.actions.openBookedShift(details);
    return true;
  }

  private async showOffer({ orderId, day }: Shift): Promise<boolean> {
    const details = await this.details({ orderId, day });
    if (!details || details === 'no specialty') return false;
    const shift = { orderId, day: getDate(details.shiftDate) ?? day };
    if (details.candOrderStatusCode === 'SCHEDULED' && isPastShift(shift.day)) {
      return this.suggestOthers(shift);
    }
    const shiftId = await this.shiftId(shift);
    if (await this.openSchedule(shift)) {
      const { orderCandidateId, state } = details;
      const listed = { orderId, orderCandidateId, shiftId, ...(state && { state }) };
      void this.actions.reviewOffer(listed);
    }
    return true;
  }

  /** At the shift's day, or without one at the open shifts. False: the person stays where something is unsaved. */
  private openSchedule(shift?: Shift): Promise<boolean> {
    return this.pages.through(() => this.schedule.open(shift ? { shift } : { openShifts: 'all' }));
  }

  /** None for a shift on which the candidate has no place. */
  private async details({ orderId }: Shift): Promise<PrnShiftDetail | 'no specialty' | undefined> {
    try {
      const details = await this.lastNotice.ask(this.shifts.getPrnShiftDetails(orderId));
      return details.orderCandidateId ? details : undefined;
    } catch (error) {
      if (error instanceof HttpErrorResponse && error.status === 409) return 'no specialty';
      noneIfUnknown(error);
      return undefined;
    }
  }

  /** What the answer to an offer is signed for. Only the schedule's own row tells it. */
  private async shiftId({ orderId, day }: Shift): Promise<number | undefined> {
    const [orderFromDate, orderToDate] = [formatDate(day), formatDate(day)];
    const period = { orderFromDate, orderToDate, jobData: false };
    const rows = await this.lastNotice
      .ask(this.scheduled.getSchedulerEvents(period))
      .catch(noneIfUnknown);
    return rows?.find((each) => isSameId(each.orderId, orderId))?.shiftId;
  }

  /** A refusal can tell the standing, too. */
  private standing(orderId: number): Promise<PrnSubmittalStatusRecord | undefined> {
    return this.lastNotice.ask(this.shifts.getSubmittalStatus(orderId)).catch((error: unknown) => {
      const body = (error as Partial<HttpErrorResponse>).error as PrnSubmittalStatusRecord | null;
      if (body?.orderStatus) return body;
      noneIfUnknown(error);
      return undefined;
    });
  }

  /** "07:00 AM - 07:00 PM, Registered Nurse-ICU shift at Lakeside General Hospital" */
  private async name({ orderId }: Shift): Promise<string | undefined> {
    const message = await this.message(orderId);
    if (!message) return undefined;
    const { shift, profession, specialty, client } = message;
    return `${shift}, ${profession}-${specialty} shift at ${client}`;
  }

  private message(orderId: number) {
    return this.lastNotice.waitFor(this.shifts.getPrnDetailsMessage(orderId)).catch(noneIfUnknown);
  }
}
