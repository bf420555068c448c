import { Component, computed, input } from '@angular/core';
import type { ContactPerson } from '@app/core/api/contact-records';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';

/** Somebody who looks after the candidate, with three ways to reach them. */
@Component({
  selector: 'app-contact-card',
  imports: [IonItem, IonLabel, IonList],
  templateUrl: './contact-card.component.html',
  styleUrl: './contact-card.component.scss',
  host: { class: 'app-card' },
})
export class ContactCardComponent {
  readonly person = input.required<ContactPerson>();
  readonly position = input.required<string>();
  readonly agencyName = input.required<string>();
  /** The number as it is shown. */
  readonly phoneLabel = input.required<string>();

  /** A long address breaks before its "@". */
  protected readonly address = computed(() => {
    const [name, domain] = this.person().email.split(/(?=@)/);
    return { name, domain };
  });
  protected readonly mail = computed(() => `mailto:${this.person().email}?subject=&body=Hi`);
  // Both marks, because iPhones take the text after the second, others after the first.
  protected readonly message = computed(() => `sms:${this.person().phone}?&body=Hi`);
}
