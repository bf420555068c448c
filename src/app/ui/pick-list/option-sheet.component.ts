import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { CustomButtonsComponent } from '../custom-buttons/custom-buttons.component';
import { HeaderComponent } from '../header/header.component';
import { IconComponent } from '../icon/icon.component';
import { PickListComponent } from './pick-list.component';
import { isEveryTicked } from './pick-rules';
import { TickRowComponent } from './tick-row.component';

export interface SheetButtons {
  /** None: the header's arrow leads back. */
  readonly dismiss?: string;
  readonly save: string;
}

const GRAY_STATES =
  'States that are grayed out currently don’t have a job that matches your criteria.';

/** What a sheet with one pick list looks like. It only shows and tells: the sheet around it decides. */
@Component({
  selector: 'app-option-sheet',
  imports: [
    CustomButtonsComponent,
    HeaderComponent,
    IconComponent,
    IonContent,
    IonFooter,
    IonSearchbar,
    IonSpinner,
    PickListComponent,
    TickRowComponent,
  ],
  templateUrl: './option-sheet.component.html',
  styleUrl: './option-sheet.component.scss',
})
export class OptionSheetComponent<T extends object> {
  private readonly overlays = inject(OverlayService);

  readonly heading = input('');
  readonly stateFilterHint = input<string>();
  readonly searchable = input(true);
  /** Milliseconds without a keystroke before a search is told. */
  readonly debounceTime = input(0);
  /** The options to show: what a search has left. */
  readonly options = input.required<readonly T[]>();
  readonly ticked = input.required<ReadonlySet<T>>();
  readonly labelOf = input.required<(option: T) => string>();
  readonly multiple = input(true);
  /** Text of the row that ticks the compact states; without it there is no such row. */
  readonly compactLabel = input<string>();
  readonly isCompactState = input(false);
  readonly message = input<string>();
  readonly isLoading = input(false);
  readonly isSaveDisabled = input(false);
  readonly buttons = input<SheetButtons>({ save: 'Save' });

  readonly closed = output();
  readonly searched = output<string>();
  readonly allToggled = output();
  readonly compactToggled = output();
  readonly picked = output<T>();
  readonly saved = output();

  protected readonly searchText = signal('');
  /** Nothing is chosen yet. A choice that was taken back is something to save. */
  protected readonly isUntouched = linkedSignal<ReadonlySet<T>, boolean>({
    source: this.ticked,
    computation: (ticked, before) => ticked.size === 0 && (before?.value ?? true),
  });
  protected readonly isAllTicked = computed(() => isEveryTicked(this.ticked(), this.options()));

  protected search(text: string | null | undefined): void {
    this.searchText.set(text ?? '');
    this.searched.emit(text ?? '');
  }

  protected async explainGrayStates(event: Event): Promise<void> {
    await this.overlays.showInfoPopover(event, GRAY_STATES);
  }
}
