import { computed, inject, Service, untracked } from '@angular/core';
import { say } from '@app/core/feedback/say';
import { Toasts } from '@app/core/feedback/toasts';
import { isAnswer, platformError } from '@app/core/requests/failures';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { sendOnce } from '@app/core/requests/send-once';
import { sessionState } from '@app/core/session/session-bound';
import { SessionStore } from '@app/core/session/session-store';
import { defer, lastValueFrom, merge, Subject, takeUntil } from 'rxjs';
import { CandidateProfileService } from './candidate-profile.service';
import { ProfileService } from './profile.service';
import type { ProfileSummary } from './profile-summary';

interface RunningUpload {
  readonly name: string;
  /** The part that has left the phone, from 0 to 1. */
  readonly sent: number;
}

/** The candidate's resume, as it is stored and on its way there: an upload outlives the screen that began it. */
@Service()
export class ResumeFile {
  private readonly toasts = inject(Toasts);
  private readonly profile = inject(CandidateProfileService);
  private readonly profiles = inject(ProfileService);
  private readonly responses = inject(ResponseHandler);
  private readonly session = inject(SessionStore);

  readonly summary = sessionState((): ProfileSummary | undefined => undefined);
  /** What is stored is not known. */
  readonly hasFailed = sessionState(() => false);
  /** Nothing is on its way any more that would push down what stands below it. */
  readonly isSettled = computed(() => this.summary() !== undefined || this.hasFailed());
  readonly upload = sessionState((): RunningUpload | undefined => undefined);
  private readonly givenUp = new Subject<void>();
  private readonly loads = sessionState(() => 0);

  async load(): Promise<void> {
    const load = untracked(this.loads) + 1;
    this.loads.set(load);
    // Without a session, which may have ended meanwhile, there is no address to ask.
    const request = defer(() => this.profiles.getProfile());
    const summary = await lastValueFrom(request).catch(() => undefined);
    // An earlier reply that comes late would bring back what has been changed since.
    if (load !== untracked(this.loads)) return;
    if (summary) this.summary.set(summary);
    this.hasFailed.set(!summary);
  }

  async send(file: File): Promise<void> {
    if (untracked(this.upload)) return;
    const { name } = file;
    this.upload.set({ name, sent: 0 });
    this.toasts.dismissSeenToasts();
    const isOver = merge(this.givenUp, this.session.ended);
    const before = untracked(this.summary);
    const store = sendOnce({
      arrived: async () => {
        const now = await lastValueFrom(this.profiles.getProfile());
        const isNew = before && now.resumeName === name && !isSameResume(before, now);
        return isNew ? true : undefined;
      },
      send: async (hasArrived: true | undefined) => {
        if (hasArrived) return;
        await this.profiles
          .uploadResume(file)
          .pipe(takeUntil(isOver))
          .forEach((sent) => this.upload.set({ name, sent }));
      },
    });
    const isStored = await store().then(
      () => untracked(this.upload) !== undefined,
      async (error: unknown) => {
        this.upload.set(undefined);
        await this.tellFailure(error);
        return false;
      },
    );
    if (!this.session.isUserLoggedIn()) return;
    // Also after one that was given up: the file may have arrived.
    this.profile.percentageChange.next();
    await this.load();
    // Its name stood in the place of the old one's until now. After a failure the next may be under way.
    if (!isStored) return;
    this.upload.set(undefined);
    say('Uploaded');
  }

  giveUp(): void {
    this.upload.set(undefined);
    this.givenUp.next();
  }

  private async tellFailure(error: unknown): Promise<void> {
    const msg = isAnswer(error)
      ? 'This file could not be read. Please format as a PDF file and upload again.'
      : 'Your resume could not be uploaded. Please try again.';
    await this.responses.tell(error, { msg: platformError(error).errorMessage || msg });
  }
}

const isSameResume = (one: ProfileSummary, other: ProfileSummary) =>
  one.resumeName === other.resumeName && one.lastUpdatedResumeDate === other.lastUpdatedResumeDate;
