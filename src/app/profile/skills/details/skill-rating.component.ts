import { Component, computed, inject, input } from '@angular/core';
import { getQuestionIndex, getSectionIndex, type RatingKind } from '../checklist-rules';
import type { ChecklistQuestion, ChecklistSection } from '../skill-records';
import { RatingLineComponent } from './rating-line.component';
import { SkillChecklistState } from './skill-checklist.state';

/** One level of a checklist: its sections with their questions, and below them the next level. */
@Component({
  selector: 'app-skill-rating',
  imports: [RatingLineComponent],
  templateUrl: './skill-rating.component.html',
  styleUrl: './skill-rating.component.scss',
})
export class SkillRatingComponent {
  protected readonly state = inject(SkillChecklistState);

  readonly checklistData = input.required<readonly ChecklistSection[]>();
  /** The label of the section around this level. */
  readonly previousIndexing = input<string | number>('A');
  readonly depth = input(0);
  readonly isViewOnly = input(false);

  protected readonly rows = computed(() =>
    this.checklistData().map((section, index) => ({
      section,
      label: getSectionIndex(index + 1, section, this.previousIndexing()),
      questions: (section.questions ?? []).map((question, place) => ({
        question,
        label: getQuestionIndex(place + 1, section, this.previousIndexing()),
      })),
    })),
  );

  protected checkAnswers(question: ChecklistQuestion, kind: RatingKind, value: string): void {
    this.state.rate([question], kind, value);
  }

  protected selectAllOption(section: ChecklistSection, kind: RatingKind, value: string): void {
    this.state.rateSection(section, kind, value);
  }

  protected chosenFor(section: ChecklistSection, kind: RatingKind): string | undefined {
    return this.state.sectionRatings().get(`${kind} ${section.id}`);
  }
}
