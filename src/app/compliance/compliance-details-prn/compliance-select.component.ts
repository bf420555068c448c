import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { ModalController } from '@ionic/angular/modal-controller';
import { OptionSheetComponent } from '@app/ui/pick-list/option-sheet.component';
import { askOnSheet } from '@app/ui/sheet';
import { startingWith } from '@app/ui/multi-select/multi-select-rules';

/** A facility with the profession and specialty that the candidate has a compliance file for. */
interface ComplianceItem {
  readonly clientId: number;
  readonly clientName: string;
  readonly professionId?: number;
  readonly profession?: string;
  readonly specialtyId?: number;
  readonly specialty?: string;
}

interface Row<T> {
  readonly item: T;
  readonly label: string;
}

/** The sheet that chooses whose compliance file is shown. */
@Component({
  selector: 'app-compliance-select',
  imports: [OptionSheetComponent],
  template: `
    <app-option-sheet
      [heading]="'Select ' + prefLabel()"
      [options]="shown()"
      [ticked]="ticked()"
      [labelOf]="labelOf"
      [multiple]="false"
      [isSaveDisabled]="!chosen()"
      (closed)="close()"
      (searched)="search($event)"
      (picked)="pick($event)"
      (saved)="save()"
    />
  `,
})
export class ComplianceSelectComponent<T extends ComplianceItem> {
  private readonly element = inject(IonModalToken);

  readonly prefLabel = input.required<string>();
  readonly items = input.required<readonly T[]>();
  readonly current = input<ComplianceItem>();

  private readonly searchText = signal('');
  private readonly rows = computed(() =>
    this.items().map((item): Row<T> => ({ item, label: complianceLabel(item) })),
  );
  protected readonly shown = computed(() => startingWith(this.rows(), this.searchText()));
  protected readonly chosen = linkedSignal(() =>
    this.rows().find((row) => isSameFile(row.item, this.current())),
  );
  protected readonly ticked = computed<ReadonlySet<Row<T>>>(() => {
    const chosen = this.chosen();
    return new Set(chosen ? [chosen] : []);
  });
  protected readonly labelOf = (row: Row<T>): string => row.label;

  /** None when the sheet was left without Save. */
  static open<T extends ComplianceItem>(
    modals: ModalController,
    list: {
      readonly prefLabel: string;
      readonly items: readonly T[];
      readonly current?: ComplianceItem;
    },
  ): Promise<T | undefined> {
    const name = `Select ${list.prefLabel}`;
    return askOnSheet<T>(modals, ComplianceSelectComponent, { name, inputs: list });
  }

  protected search(text: string): void {
    this.searchText.set(text);
  }

  protected pick(row: Row<T>): void {
    this.chosen.update((chosen) => (chosen === row ? undefined : row));
  }

  protected async save(): Promise<void> {
    await this.element.dismiss(this.chosen()?.item, 'done');
  }

  protected async close(): Promise<void> {
    await this.element.dismiss();
  }
}

function complianceLabel({ clientName, profession, specialty }: ComplianceItem): string {
  if (!profession) return clientName;
  return `${clientName} - ${profession}${specialty ? ` / ${specialty}` : ''}`;
}

function isSameFile(a: ComplianceItem, b: ComplianceItem | undefined): boolean {
  return (
    a.clientId === b?.clientId &&
    a.professionId === b.professionId &&
    a.specialtyId === b.specialtyId
  );
}
