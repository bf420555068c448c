/*
 * Takes a notification about an application, asks the platform how that application stands now,
 * and opens the fitting screen. The answer goes through applicationStep, which names one of five
 * outcomes, and `lead` turns the outcome into a message, a list of jobs or the application itself.
 * A notification without an application id takes the same path with no status. Nothing is opened
 * when the platform doesn't know the application, and the caller learns that from the result.
 */
import { inject, Service } from '@angular/core';
import { ApplicationsDoor } from '@app/applications/applications-door';
import { SubmittalService } from '@app/applications/submittal.service';
import { LastNotice } from '@app/core/notices/last-notice';
import type { Notice, SubmittalCurrentStatus } from '@app/core/notices/notice';
import { JobService } from '@app/jobs/job.service';
import { applicationStep, isOffer } from './application-steps';
import { noneIfUnknown, NoticePages } from './notice-pages';

/** Leads from a notification to its application, as it stands by now: it may be old when it is tapped. */
@Service()
export class ApplicationRedirection {
  private readonly applications = inject(ApplicationsDoor);
  private readonly jobs = inject(JobService);
  private readonly lastNotice = inject(LastNotice);
  private readonly pages = inject(NoticePages);
  private readonly submittals = inject(SubmittalService);

  /** False when the platform knows no such application, or keeps it for another candidate. */
  async submittalNotificationRediction(notice: Notice): Promise<boolean> {
    const { jobSubmittalId: id } = notice;
    // The id can also arrive as the text "null", which would otherwise be sent to the platform as
    // if it were an id.
    if (!id || id === 'null') {
      await this.lead(notice);
      return true;
    }
    const request = this.submittals.getSubmitttalCurrentStatus(id);
    // Only "unknown" and "refused" become undefined here. Other failures, like an ended session,
    // are thrown on to the caller and don't turn into false.
    const status = await this.lastNotice.ask(request).catch(noneIfUnknown);
    if (status) await this.lead(notice, status);
    return Boolean(status);
  }

  private async lead(notice: Notice, status?: SubmittalCurrentStatus): Promise<void> {
    const { subCategory, jobTypeId, jobId } = notice;
    // Handles every ApplicationStep; a new one needs its case here, or the tap does nothing.
    switch (applicationStep(subCategory ?? '', status)) {
      case 'suggestions':
        return this.suggestJobs(notice);
      case 'submitted':
        return this.suggestJobs(notice, 'SUBMITTED_TO_CLIENT');
      case 'accepted': {
        await this.lastNotice.tell(
          'You have already accepted this offer. Please go to the home tab to review your booked details.',
        );
        await this.pages.go('/user/dashboard', { subcategory: subCategory, jobTypeId, jobId });
        return;
      }
      case 'gone':
        await this.lastNotice.tell('This job is no longer available');
        return this.suggestJobs(notice);
      case 'application':
        return this.showApplication(notice, status);
    }
  }

  private async showApplication(notice: Notice, status?: SubmittalCurrentStatus): Promise<void> {
    const { jobId, jobTypeId, jobSubmittalId, subCategory } = notice;
    await this.pages.through(() => {
      // Without a status, an offer opens the list of offers, even if the notification names a job.
      // Another kind without a job opens the applications with no filter; the rest goes to the
      // application or job itself. So "OFFERED" with jobTypeId 3 and no application id opens with
      // routeFrom "offered" and jobTypeId 3.
      const isUnknownOffer = !status && isOffer(subCategory ?? '');
      if (isUnknownOffer || (!status && !jobId)) {
        const offers = { routeFrom: 'offered', ...(jobTypeId && { jobTypeId }) } as const;
        return this.applications.open(isUnknownOffer ? offers : {});
      }
      // The application id is passed on only with a status, that is, once the platform has
      // confirmed it; this also keeps the text "null" out.
      return this.applications.openPushed({
        jobId: text(jobId),
        jobSubmittalId: status && text(jobSubmittalId),
        jobTypeId: text(jobTypeId),
        status,
      });
    });
  }

  private async suggestJobs({ jobId }: Notice, action = 'NO_RECENT_ACTIVITY'): Promise<void> {
    const board = { action, ...(jobId && { jobId: Number(jobId) }) };
    // Without suggestions there are still all jobs to look at.
    if (!(await this.jobs.navigateToJobBoard(board))) await this.pages.go('/user/job');
  }
}

/**
 * Zero, null and empty text all become undefined; 71 becomes "71".
 */
const text = (value: number | string | null | undefined) => (value ? String(value) : undefined);
