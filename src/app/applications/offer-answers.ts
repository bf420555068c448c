import { inject, Service } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { Toasts } from '@app/core/feedback/toasts';
import { OfferResponseStatus } from '@app/core/options';
import { hasChanged, isAnswer, platformError, refusal } from '@app/core/requests/failures';
import { readNewest } from '@app/core/requests/over-newest';
import { RestOfSending } from '@app/core/requests/rest-of-sending';
import { changeOnce } from '@app/core/requests/send-once';
import { sessionState } from '@app/core/session/session-bound';
import { SessionStore } from '@app/core/session/session-store';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { concatMap, defer, first, firstValueFrom, take, takeUntil, takeWhile, timer } from 'rxjs';
import { termsOf } from './offer-facts';
import { SubmittalService } from './submittal.service';
import type { OfferDetails, SubmittalActionRequest } from './submittal-records';

/** What somebody went to sign. */
interface Signing {
  /** Those of the offer. */
  readonly terms: string;
  /** Where there are several: the names of those that weren't signed yet. */
  readonly documents?: readonly string[];
}

/** Milliseconds that an offer can be accepted: two days. */
const OFFER_STANDS = 2 * 24 * 60 * 60_000;

export const offerAccepted = {
  header: 'Congratulations!',
  message:
    'You have accepted your offer and the facility is being notified. Be on the lookout for more details shortly from your representative.',
};

export const acceptance: SubmittalActionRequest = {
  action: OfferResponseStatus.OFFER_ACCEPTED,
  note: null,
};

const answeredBefore = refusal('You have answered this offer already.');

/**
 * How offers are answered: on their sheet, and by the signature of whoever went to sign the contract, however late it
 * arrives.
 */
@Service()
export class OfferAnswers {
  private readonly feedback = inject(FeedbackService);
  private readonly toasts = inject(Toasts);
  private readonly permissions = inject(PermissionsService);
  private readonly session = inject(SessionStore);
  private readonly submittals = inject(SubmittalService);

  /** By offers. */
  readonly rest = new RestOfSending<Signing>({
    kind: 'contractSignatures',
    hasArrived: (id) => this.isToAccept(id),
    complete: (id, signing) => this.accept(id, signing),
    lasts: OFFER_STANDS,
  });

  /** While the sheet of an offer is open, no late signature accepts one: the candidate answers there. */
  readonly isAtSheet = sessionState<() => boolean>(() => () => false);
  private readonly lastSent = sessionState<Promise<unknown>>(() => Promise.resolve());

  /** To the terms that were read. An offer that has another answer by now, perhaps from another device, keeps it. */
  readonly answer = changeOnce({
    isDone: (request: SubmittalActionRequest, id: number, terms: string) =>
      this.find(request, id, terms),
    send: (request, id, terms) => {
      // It looks once the one before it has ended, and whoever looks next waits for this one.
      const found = readNewest(defer(() => this.find(request, id, terms)));
      const sent = found.then((isThere) => isThere || this.send(request, id));
      this.lastSent.set(sent);
      return sent;
    },
  });

  /** More is to be signed than the contract. */
  hasDocuments({ validJobSubmittalId }: OfferDetails): boolean {
    const permission = MobilePermission.DISPLAY_ONBOARDING_DOCS_SCREEN;
    return Boolean(validJobSubmittalId) && this.permissions.hasPermission(permission);
  }

  /** The offer as it stands once no answer is on its way any more. */
  async load(id: number): Promise<OfferDetails | null> {
    await this.lastSent().catch(() => undefined);
    return firstValueFrom(this.submittals.getSubmittalDetails(id));
  }

  /** Whether the platform has this answer. Fails where it can't be given any more. */
  private async find(
    { action, note }: SubmittalActionRequest,
    id: number,
    terms: string,
  ): Promise<boolean> {
    const offer = await this.load(id);
    if (!offer || (!offer.lastAction && termsOf(offer) === terms)) return false;
    this.rest.take(id);
    // Other words for the same answer are still to be sent.
    if (offer.lastAction === action)
      return offer.note === undefined || (offer.note ?? '') === (note ?? '');
    this.submittals.answered.next();
    throw offer.lastAction ? answeredBefore : hasChanged('offer');
  }

  private async send(request: SubmittalActionRequest, id: number): Promise<unknown> {
    const reply = firstValueFrom(this.submittals.submitSubmittalOffer(request, id));
    const isAnswered = reply.then(() => true, isAnswer);
    // After any answer, and whatever becomes of a decline: an earlier signature accepts nothing any more.
    if (request.action !== acceptance.action || (await isAnswered)) this.rest.take(id);
    return reply;
  }

  /** Fails while it is neither signed nor answered. The signing pages tell the platform a while later. */
  private isToAccept(id: number): Promise<boolean> {
    const known = timer(0, 5000).pipe(
      take(4),
      concatMap(() => this.judge(id)),
      takeUntil(this.session.ended),
      takeWhile(() => !this.isAtSheet()()),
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
    return isSigned ? true : undefined;
  }

  private async isSigned(offer: OfferDetails): Promise<boolean> {
    if (!this.hasDocuments(offer)) return offer.signed === true;
    const { documents: awaited = [] } = this.rest.noted(offer.jobSubmittalId) ?? {};
    const { onBoardingDocumentDetailsDTOS: documents = [] } = await firstValueFrom(
      this.submittals.getOnboardingDocuments(offer),
    );
    const names = documents.map(({ credentialName }) => credentialName);
    // What the recruiter has taken back isn't signed.
    const areThere = names.length > 0 && awaited.every((name) => names.includes(name));
    return areThere && documents.every(({ signed }) => signed);
  }

  /** Nobody waits for it: without an answer nothing is said. */
  private async accept(id: number, signing: Signing): Promise<void> {
    // Without an answer, and when the phone ends the app once more, the next visit tries again.
    this.rest.note(id, signing);
    try {
      await this.answer(acceptance, id, signing.terms);
    } catch (error) {
      if (isAnswer(error)) await this.tellRefusal(error);
      return;
    }
    this.submittals.answered.next();
    // An earlier try may have ended without an answer.
    this.toasts.dismissToasts();
    await this.feedback.tell({ ...offerAccepted, buttons: ['Ok'] });
  }

  private async tellRefusal(error: unknown): Promise<void> {
    if (error === answeredBefore) return;
    await this.feedback.tell({
      header: 'Your signed offer couldn’t be accepted',
      message: platformError(error).errorMessage,
      buttons: ['Ok'],
    });
  }
}
