import { Component, computed, input } from '@angular/core';

/** As "Registered Nurse | Step-Down": a specialty moves to the next line before it breaks at its hyphen. */
@Component({
  selector: 'app-role-line',
  template: `{{ parts()[0] }}&ngsp;<span>{{ parts()[1] }}</span>`,
  styles: `
    span {
      display: inline-block;
      text-wrap: balance;
    }
  `,
})
export class RoleLineComponent {
  readonly text = input.required<string>();

  protected readonly parts = computed(() => this.text().split(/(?<=\|) /));
}
