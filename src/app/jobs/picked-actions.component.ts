import { Component, input } from '@angular/core';
import { IconComponent } from '@app/ui/icon/icon.component';

interface PickedAction {
  readonly label: string;
  readonly icon: string;
  readonly run: () => unknown;
  /** It gives something up. */
  readonly loses?: boolean;
}

/** What can be done with the ticked jobs of a list, at its foot. */
@Component({
  selector: 'app-picked-actions',
  imports: [IconComponent],
  template: `
    <footer [class.open]="isOpen()" [attr.inert]="isOpen() ? null : ''">
      @for (action of actions(); track action.label) {
        <button type="button" [class.loses]="action.loses" (click)="action.run()">
          <app-icon [src]="action.icon" />
          {{ action.label }}
        </button>
      }
    </footer>
  `,
  styleUrl: './picked-actions.component.scss',
})
export class PickedActionsComponent {
  readonly isOpen = input.required<boolean>();
  readonly actions = input.required<readonly PickedAction[]>();
}
