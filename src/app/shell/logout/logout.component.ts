import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';

/** Where every sign-out ends: nothing to see, it leads home. */
@Component({ selector: 'app-logout', template: '' })
export class LogoutComponent {
  private readonly navigation = inject(NavController);

  ionViewWillEnter(): void {
    void this.navigation.navigateRoot('/home');
  }
}
