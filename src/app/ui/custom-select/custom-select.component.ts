import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { FormControl, NgControl, type ControlValueAccessor } from '@angular/forms';
import { preload } from '@app/core/idle';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import type { SelectOption } from '@app/core/select-option';
import { SessionStore } from '@app/core/session/session-store';
import { Subject } from 'rxjs';
import { IconComponent } from '../icon/icon.component';
import { fieldOf } from '../pick-list/pick-rules';
import {
  type SelectKeys,
  chosenLabels,
  isValueChange,
  normalizeValue,
  summary,
} from './select-rules';

const loadSheet = () => import('./select-modal.component');

/**
 * A drop-down field: shows what is chosen and opens a sheet to choose from.
 * `<app-custom-select formControlName="state" [multiSelect]="false" [dataList]="states()" prefLabel="State" />`
 */
@Component({
  selector: 'app-custom-select',
  imports: [IconComponent],
  templateUrl: './custom-select.component.html',
  styleUrl: './custom-select.component.scss',
})
export class CustomSelectComponent implements ControlValueAccessor {
  private readonly control = inject(NgControl, { self: true, optional: true });
  private readonly controllers = inject(OverlayControllers);
  private readonly destroyRef = inject(DestroyRef);
  private readonly isPerDiemOn = inject(SessionStore).isPRNEnabled();

  readonly dataList = input<readonly object[] | null>();
  /** The sheet's title, and the field's name for screen readers. */
  readonly prefLabel = input<string>();
  readonly multiSelect = input(true);
  /** Lookup: the value is the chosen record, and `onSearch` asks the screen for a list. */
  readonly autoComplete = input(false);
  /** Lookup: what the chosen record reads in the field. */
  readonly field = input('label');
  /** What makes two records the same. */
  readonly dataKey = input<string>();
  /** What the rows of the sheet read. */
  readonly optionLabel = input('label');
  readonly placeholder = input<string>();
  readonly disabled = input(false);
  readonly readOnly = input(false);
  readonly messageOnLoad = input<string>();
  readonly prefType = input<string>();
  readonly professions = input<readonly (SelectOption | SelectOption['value'])[] | null>();
  readonly showCompactOption = input(false);
  readonly stateFilterHint = input<string>();
  readonly sortData = input(true);
  readonly sortField = input<string>();
  readonly hideSearchBar = input(false);
  readonly debounceTime = input(300);
  /** The career field: replaced after a question, never withdrawn. */
  readonly mandatorySelection = input(false);
  readonly modalCssClass = input<string>();
  /** The screen's own name for a field that it keeps hidden and opens by `openModal`. */
  readonly modalId = input<string>();

  private readonly searches = new Subject<string>();
  private readonly changes = new Subject<{ readonly value: unknown }>();
  private readonly closings = new Subject<{ readonly role: 'done' | 'cancelled' }>();
  /** With a listener, the sheet leaves the searching to the screen. */
  readonly onSearch = outputFromObservable(this.searches);
  readonly onChange = outputFromObservable(this.changes);
  readonly onClose = outputFromObservable(this.closings);

  readonly options = computed(() => {
    const list = this.dataList() ?? [];
    return this.isPerDiemOn ? list : list.filter((each) => fieldOf(each, 'value') !== 'PERDIEM');
  });
  readonly keys = computed<SelectKeys>(() => ({
    mode: this.autoComplete() ? 'lookup' : this.multiSelect() ? 'multi' : 'single',
    dataKey: this.dataKey() ?? 'value',
    field: this.field(),
  }));
  readonly value = computed(() => normalizeValue(this.written(), this.keys().mode));

  protected readonly labels = computed(() =>
    chosenLabels(this.options(), this.value(), this.keys()),
  );
  protected readonly text = computed(() => summary(this.labels()));
  protected readonly isLocked = computed(() => this.disabled() || this.isFormDisabled());
  protected readonly isOpen = signal(false);

  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly written = signal<unknown>(undefined);
  private readonly isFormDisabled = signal(false);
  private readonly report = signal<(value: unknown) => void>(() => undefined);

  constructor() {
    if (this.control) this.control.valueAccessor = this;
    preload(loadSheet);
  }

  get isSearchedByScreen(): boolean {
    return this.searches.observed;
  }

  search(text: string): void {
    this.searches.next(text);
  }

  getValue(): string {
    return this.labels().join(', ');
  }

  /** `preference`: what the candidate has chosen so far; it names the row of compact states. */
  async openModal(preference?: JobPreferenceRecord): Promise<void> {
    if (this.isLocked() || this.readOnly() || this.isOpen()) return;
    this.isOpen.set(true);
    try {
      const { SelectModalComponent } = await loadSheet();
      const result = await SelectModalComponent.open(
        await this.controllers.modals(),
        this,
        preference,
      );
      if (this.destroyRef.destroyed) return;
      if (result) this.save(result.value);
      this.closings.next({ role: result ? 'done' : 'cancelled' });
    } finally {
      this.isOpen.set(false);
    }
  }

  writeValue(value: unknown): void {
    this.written.set(value);
    // The form is still busy with its own write.
    setTimeout(() => {
      if (this.written() === value && !this.destroyRef.destroyed) this.returnNormalized(value);
    });
  }

  registerOnChange(report: (value: unknown) => void): void {
    this.report.set(report);
  }

  registerOnTouched(): void {
    // Choosing happens on the sheet: there is no moment at which the field itself is left.
  }

  setDisabledState(isDisabled: boolean): void {
    this.isFormDisabled.set(isDisabled);
  }

  protected open(): void {
    // Safari gives a tapped button no focus, but the sheet returns it to whoever has it.
    this.button().nativeElement.focus();
    void this.openModal();
  }

  private save(value: unknown): void {
    const isChange = isValueChange(this.value(), value, this.keys().mode);
    this.written.set(value);
    this.report()(value);
    if (isChange) this.changes.next({ value });
  }

  /** So that the form holds null or an empty list in place of "nothing" in its other forms. */
  private returnNormalized(written: unknown): void {
    if (this.value() === written) return;
    const form = this.control?.control;
    const wasPristine = form?.pristine;
    this.report()(this.value());
    // Nobody has touched the form.
    if (wasPristine && form instanceof FormControl) form.markAsPristine();
  }
}
