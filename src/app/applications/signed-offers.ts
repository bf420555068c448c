import { Service, inject } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { Toasts } from '@app/core/feedback/toasts';
import { OfferResponseStatus } from '@app/core/options';
import { isAnswer, platformError } from '@app/core/requests/failures';
import { RestOfSending } from '@app/core/requests/rest-of-sending';
import { changeOnce } from '@app/core/requests/send-once';
import { sessionState } from '@app/core/session/session-bound';
import { SessionStore } from '@app/core/session/session-store';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { concatMap, first, firstValueFrom, take, takeUntil, timer } from 'rxjs';
import type { OfferDetails } from './submittal-records';
import { SubmittalService } from './submittal.service';

/** Milliseconds that an offer can be accepted: two days. */
const OFFER_STANDS = 2 * 24 * 60 * 60_000;

export const offerAccepted = {
  header: 'Congratulations!',
  message:
    'You have accepted your offer and the facility is being notified. Be on the lookout for more details shortly from your representative.',
};

/** Offers whose contract somebody went to sign: however late the signature arrives, it accepts them. */
@Service()
export class SignedOffers {
  private readonly feedback = inject(FeedbackService);
  private readonly toasts = inject(Toasts);
  private readonly permissions = inject(PermissionsService);
  private readonly session = inject(SessionStore);
  private readonly submittals = inject(SubmittalService);

  readonly rest = new RestOfSending<true>({
    kind: 'contractSignatures',
    hasArrived: (id) => this.isToAccept(id),
    complete: (id) => this.accept(id),
    lasts: OFFER_STANDS,
  });

  /** The open sheet of an offer is busy with its answer: meanwhile none is given from here. */
  readonly isAtSheet = sessionState<() => boolean>(() => () => false);
  /** A signature accepts an offer just now: nobody can answer it meanwhile. */
  readonly isAccepting = sessionState(() => false);

  /** More is to be signed than the contract. */
  hasDocuments({ validJobSubmittalId }: OfferDetails): boolean {
    const permission = MobilePermission.DISPLAY_ONBOARDING_DOCS_SCREEN;
    return Boolean(validJobSubmittalId) && this.permissions.hasPermission(permission);
  }

  /** Fails while it is neither signed nor answered. The signing pages tell the platform a while later. */
  private isToAccept(id: number): Promise<boolean> {
    const known = timer(0, 5000).pipe(
      take(4),
      concatMap(() => this.judge(id)),
      takeUntil(this.session.ended),
      first((isSigned) => isSigned !== undefined),
    );
    return firstValueFrom(known);
  }

  private async judge(id: number): Promise<boolean | undefined> {
    const offer = await this.load(id);
    if (offer?.lastAction) {
      this.rest.take(id);
      return false;
    }
    const isSigned = offer && (await this.isSigned(offer));
    return isSigned && !this.isAtSheet()() ? true : undefined;
  }

  private async isSigned(offer: OfferDetails): Promise<boolean> {
    if (!this.hasDocuments(offer)) return offer.signed === true;
    const { onBoardingDocumentDetailsDTOS: documents = [] } = await firstValueFrom(
      this.submittals.getOnboardingDocuments(offer),
    );
    return documents.length > 0 && documents.every(({ signed }) => signed);
  }

  /** Nobody waits for it: without an answer nothing is said. */
  private async accept(id: number): Promise<void> {
    // Without an answer, and when the phone ends the app once more, the next visit tries again.
    this.rest.note(id, true);
    const action = OfferResponseStatus.OFFER_ACCEPTED;
    const acceptance = changeOnce({
      isDone: async () => (await this.load(id))?.lastAction === action,
      send: () => firstValueFrom(this.submittals.submitSubmittalOffer({ action, note: null }, id)),
    });
    this.isAccepting.set(true);
    try {
      await acceptance();
    } catch (error) {
      if (isAnswer(error)) await this.tellRefusal(id, error);
      return;
    } finally {
      this.isAccepting.set(false);
    }
    this.rest.take(id);
    this.submittals.answered.next();
    // An earlier try may have ended without an answer.
    this.toasts.dismissToasts();
    await this.feedback.tell({ ...offerAccepted, buttons: ['Ok'] });
  }

  private async tellRefusal(id: number, refusal: unknown): Promise<void> {
    this.rest.take(id);
    // The sheet in which it was signed may have been quicker.
    if ((await this.load(id).catch(() => null))?.lastAction) return;
    await this.feedback.tell({
      header: 'Your signed offer couldn’t be accepted',
      message: platformError(refusal).errorMessage,
      buttons: ['Ok'],
    });
  }

  private load(id: number): Promise<OfferDetails | null> {
    return firstValueFrom(this.submittals.getSubmittalDetails(id));
  }
}
