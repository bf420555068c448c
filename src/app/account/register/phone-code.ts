import { computed, DestroyRef, inject, Service, signal } from '@angular/core';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { AccountApi } from '@app/core/api/account-api';
import { readSmsCode } from '@app/core/device/sms-code';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { Toasts } from '@app/core/feedback/toasts';
import { isAnswer, platformError } from '@app/core/requests/failures';
import { ResponseHandler } from '@app/core/requests/response-handler';
import { SessionStore } from '@app/core/session/session-store';
import { firstValueFrom, Subject } from 'rxjs';
import { dialled } from './registration-request';

/** A number that the mask has filled; area codes begin with 2 to 9. */
const COMPLETE = /^\([2-9]\d{2}\) \d{3}-\d{4}$/;
/** Seconds between two codes. */
const PAUSE = 30;
const RESENDS = 3;
/** Milliseconds for which the phone looks out for the message. */
const READING = 5 * 60_000;

const UNDELIVERED = 'sms.send.failed';
const CALL_US =
  'There seems to be an issue with the number you are providing. Please call our Candidate Care Team for further assistance.';

/** The last code that was asked for. It is kept over a reload, so that no second message is sent. */
export interface RequestedCode {
  readonly phoneNumber: string;
  /** Milliseconds; none while nothing has been delivered. */
  readonly sentAt?: number;
  readonly resends: number;
}

/** Proves a phone number by a code in a text message, which the platform checks at the registration. */
@Service({ autoProvided: false })
export class PhoneCode {
  private readonly account = inject(AccountApi);
  private readonly analytics = inject(AppsflyersAnalyticsService);
  private readonly feedback = inject(FeedbackService);
  private readonly toasts = inject(Toasts);
  private readonly responses = inject(ResponseHandler);
  private readonly session = inject(SessionStore);

  readonly requested = signal<RequestedCode | undefined>(undefined);
  /** The code that the phone has read by itself. */
  readonly received = new Subject<string>();

  private readonly phoneNumber = signal('');
  private readonly isSending = signal(false);
  private readonly now = signal(Date.now());

  /** None while another number stands in the field than the one that a code was asked for. */
  private readonly current = computed(() => {
    const requested = this.requested();
    const isMeant = requested?.phoneNumber === this.phoneNumber() && !this.isSending();
    return isMeant ? requested : undefined;
  });
  readonly isSent = computed(() => this.current()?.sentAt !== undefined);
  readonly counter = computed(() => {
    const seconds = (this.now() - (this.current()?.sentAt ?? 0)) / 1000;
    return Math.max(0, Math.ceil(PAUSE - seconds));
  });
  readonly canResend = computed(() => this.current() !== undefined && this.counter() === 0);

  constructor() {
    const tick = setInterval(() => this.now.set(Date.now()), 1000);
    inject(DestroyRef).onDestroy(() => clearInterval(tick));
  }

  /** Asks for a code as soon as the number is complete. */
  follow(phoneNumber: string): void {
    this.phoneNumber.set(phoneNumber);
    if (!COMPLETE.test(phoneNumber) || phoneNumber === this.requested()?.phoneNumber) return;
    void this.analytics.logEvent('regn2_mobile_entered');
    void this.send({ phoneNumber, resends: 0 });
  }

  async resend(): Promise<void> {
    const requested = this.requested();
    if (!requested) return;
    const { phoneNumber, resends } = requested;
    if (resends < RESENDS) return this.send({ phoneNumber, resends: resends + 1 });
    const { phone = '' } = this.session.getOrganizationInfo();
    await this.feedback.presentErrorToast({ msg: `${CALL_US}${phone}` });
  }

  private async send(request: RequestedCode): Promise<void> {
    this.requested.set(request);
    this.isSending.set(true);
    const call = this.account.sendOTPToUser(dialled(request.phoneNumber));
    try {
      await firstValueFrom(call, { defaultValue: null });
      this.toasts.dismissToasts();
      this.settle(request, { ...request, sentAt: Date.now() });
      void this.analytics.logEvent('regn3_otp_received');
      void this.read();
    } catch (error) {
      // A try that the platform never heard of is none.
      const isHeard = isAnswer(error) || platformError(error).errorCode === UNDELIVERED;
      const resends = request.resends - (isHeard ? 0 : 1);
      this.settle(request, { ...request, resends });
      this.responses.tellFailure(error, {
        [UNDELIVERED]: `Delivery Incomplete-There was a temporary problem delivering the message to ${request.phoneNumber}. Please click re-send to re-send the verification code.`,
      });
    }
  }

  /** The person may have typed another number meanwhile. */
  private settle(request: RequestedCode, result: RequestedCode): void {
    if (this.requested() !== request) return;
    this.now.set(Date.now());
    this.requested.set(result);
    this.isSending.set(false);
  }

  private async read(): Promise<void> {
    const code = await readSmsCode(AbortSignal.timeout(READING));
    if (code) this.received.next(code);
  }
}
