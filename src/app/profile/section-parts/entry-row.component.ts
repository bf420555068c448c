import { Component, inject, input, output } from '@angular/core';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { IconComponent } from '@app/ui/icon/icon.component';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';

/** One record in a list of the profile: a tap edits it, a swipe or "⋮" offers what else can be done. */
@Component({
  selector: 'app-entry-row',
  imports: [IconComponent, IonItem, IonItemOption, IonItemOptions, IonItemSliding],
  templateUrl: './entry-row.component.html',
  styleUrl: './entry-row.component.scss',
})
export class EntryRowComponent {
  private readonly feedback = inject(FeedbackService);

  readonly title = input.required<string>();
  readonly lines = input<readonly string[]>([]);
  readonly canDelete = input(true);
  readonly editWanted = output();
  readonly deleteWanted = output();

  protected readonly icons = {
    edit: '/assets/icon/edit.svg',
    more: '/assets/icon/more.svg',
    remove: '/assets/icon/trash.svg',
  };

  /** The swipe's buttons would lie under the finger that has just tapped "⋮". */
  protected async offerChanges(): Promise<void> {
    const change = await this.feedback.askForChange(this.title());
    if (change === 'edit') this.editWanted.emit();
    if (change === 'delete') this.deleteWanted.emit();
  }

  /** An address that doesn't fit goes on with its "@". */
  protected partsOf(line: string): readonly string[] {
    return line.split(/(?=@)/);
  }
}
