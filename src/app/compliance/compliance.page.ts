import { Component } from '@angular/core';
import { HeaderComponent } from '@app/ui/header/header.component';
import { IonContent } from '@ionic/angular/ion-content';

/** Stands at addresses that older links name; its menu leads on. */
@Component({
  selector: 'app-compliance',
  imports: [HeaderComponent, IonContent],
  template: `
    <app-header headerTitle="Compliance" [headerLogo]="true" />
    <ion-content />
  `,
})
export class CompliancePage {}
