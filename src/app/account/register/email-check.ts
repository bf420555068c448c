import { inject, Service, signal } from '@angular/core';
import { AccountApi } from '@app/core/api/account-api';
import { firstValueFrom } from 'rxjs';
import { isEmail } from '../email-rules';

/** Asks, while an address is typed, whether somebody has an account with it. */
@Service({ autoProvided: false })
export class EmailCheck {
  private readonly account = inject(AccountApi);

  /** The typed address, if it has an account. */
  readonly taken = signal<string | undefined>(undefined);
  private readonly last = signal<{ readonly email: string; readonly isTaken: Promise<boolean> }>({
    email: '',
    isTaken: Promise.resolve(false),
  });

  /** Each address is asked for once; only the answer to the latest one counts. */
  async isTaken(email: string): Promise<boolean> {
    if (!isEmail(email)) return false;
    if (this.last().email !== email) this.last.set({ email, isTaken: this.ask(email) });
    const isTaken = await this.last().isTaken;
    if (this.last().email !== email) return false;
    this.taken.set(isTaken ? email : undefined);
    return isTaken;
  }

  /** An address that can't be checked counts as free: the platform looks again at the registration. */
  private async ask(email: string): Promise<boolean> {
    return firstValueFrom(this.account.checkUsername(email)).then(
      (isFree) => !isFree,
      () => false,
    );
  }
}
