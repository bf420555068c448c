import { Component, computed, inject, input, model, output } from '@angular/core';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { IconComponent } from '@app/ui/icon/icon.component';
import type { MissingRequirementType, Requirement } from './requirements';

let lists = 0;

/** What the candidate's file holds of the facility's wishes, or lacks: in one line, or one by one. */
@Component({
  selector: 'app-requirement-list',
  imports: [IconComponent],
  templateUrl: './requirement-list.component.html',
  styleUrl: './requirement-list.component.scss',
  host: { '[class.missing]': 'isMissing()' },
})
export class RequirementListComponent {
  private readonly overlays = inject(OverlayService);

  readonly label = input.required<string>();
  readonly requirements = input.required<readonly Requirement[]>();
  readonly isMissing = input(false);
  readonly isOpen = model.required<boolean>();
  /** The candidate wants to add what is missing. */
  readonly mended = output<MissingRequirementType>();

  protected readonly id = `requirements-${String(lists++)}`;
  protected readonly names = computed(() =>
    this.requirements()
      .map((each) => each.name)
      .join(', '),
  );

  protected explain(event: Event, note: string): void {
    void this.overlays.showInfoPopover(event, note);
  }
}
