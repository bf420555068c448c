import { inject, Service } from '@angular/core';
import { filled, isAnswer, refusal } from '@app/core/requests/failures';
import { changeOnce, type ChangeSteps, type Sending } from '@app/core/requests/send-once';
import { firstValueFrom, type Observable } from 'rxjs';
import { ShiftService } from './shift.service';
import type { PrnSubmittalStatusRecord } from './shift-records';
import { ALREADY_BOOKED, isBooked, isGivenUp } from './shift-status-rules';

/** Where the candidate stands with a shift, by the platform's newest word, and how that is changed for good. */
@Service()
export class ShiftStanding {
  private readonly shifts = inject(ShiftService);

  /** A record without content says nothing. */
  of(orderId: number): Promise<PrnSubmittalStatusRecord> {
    return firstValueFrom(filled(this.shifts.getSubmittalStatus(orderId), 'orderStatus'));
  }

  /** What an earlier try has changed is announced when it is found: lists may have had no network back then. */
  change<Given extends unknown[] = []>({
    isDone,
    send,
  }: ChangeSteps<unknown, Given>): Sending<unknown, Given> {
    return changeOnce({
      isDone: async (...given: Given) => {
        const done = await isDone(...given);
        if (done) this.shifts.announceChange();
        return done;
      },
      send,
    });
  }

  /** The withdrawal of a request, or a "no" to an offer; each takes a reason. */
  giveUp(
    orderId: () => number,
    send: (reason: string) => Observable<unknown>,
  ): Sending<unknown, [reason: string]> {
    return this.change<[reason: string]>({
      isDone: async () => isGivenUp(await this.of(orderId())),
      send: async (reason) => {
        try {
          return await firstValueFrom(send(reason));
        } catch (error) {
          throw isAnswer(error) ? await this.explained(orderId(), error) : error;
        }
      },
    });
  }

  /** For who was booked meanwhile: a plain refusal would let them stay away. */
  private async explained(orderId: number, error: unknown): Promise<unknown> {
    const now = await this.of(orderId).catch(() => undefined);
    return now && isBooked(now) ? refusal(ALREADY_BOOKED) : error;
  }
}
