import { inject, Service } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { SigningOptions } from '@app/core/documents/signature.service';
import { changeOnce } from '@app/core/requests/send-once';
import { firstValueFrom, timer } from 'rxjs';
import { ComplianceActions, type Errand } from '../compliance-actions';
import type { ComplianceItem } from '../compliance-list';
import { FacilityFileState } from './facility-file.state';

/** What a per-diem candidate does about the items of a facility's file. */
@Service({ autoProvided: false })
export class FacilityFileActions extends ComplianceActions {
  private readonly state = inject(FacilityFileState);

  private readonly takeBack = changeOnce({
    isDone: async ({ find }: Errand) => !(await find())?.committedDate,
    send: ({ item }) => firstValueFrom(this.perDiem.deleteCommittedDatePrn(item)),
  });

  /** False when the platform keeps it. */
  async removeCommittedDate(item: ComplianceItem): Promise<boolean> {
    const isRemoved = await this.send(this.takeBack, item);
    if (isRemoved) this.state.showCommittedDate(item, null);
    return isRemoved;
  }

  protected reader() {
    const facility = this.state.selected();
    return () => this.state.fetch(facility);
  }

  protected load(): Promise<void> {
    return this.state.load();
  }

  protected showCommittedDate(item: ComplianceItem, date: string): void {
    this.state.showCommittedDate(item, date);
  }

  protected isPerDiem(): boolean {
    return true;
  }

  /** The file is loaded a little later in any case: the signature may not be told of. */
  protected override signingOptions(): SigningOptions {
    const reload = () => void this.reload();
    const closed = () => timer(4000).pipe(takeUntilDestroyed(this.destroyed)).subscribe(reload);
    return { ...super.signingOptions(), closed };
  }
}
