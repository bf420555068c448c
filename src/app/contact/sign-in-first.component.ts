import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { CustomButtonsComponent } from '@app/ui/custom-buttons/custom-buttons.component';
import { IconComponent } from '@app/ui/icon/icon.component';

/** For a visitor, in the place of what only a candidate has. */
@Component({
  selector: 'app-sign-in-first',
  imports: [CustomButtonsComponent, IconComponent],
  host: { class: 'app-empty' },
  template: `
    <app-icon src="/assets/icon/bell-icon.svg" />
    <p>Log in to see {{ what() }}.</p>
    <app-custom-buttons
      buttonText="Login"
      buttonType="app-btn-primary-outline"
      (click)="signIn()"
    />
  `,
})
export class SignInFirstComponent {
  private readonly router = inject(Router);

  /** "your notifications" */
  readonly what = input.required<string>();
  /** Where the person finds them after the sign-in: an address of the signed-in area. */
  readonly page = input.required<string>();

  protected signIn(): void {
    void this.router.navigate(['/login'], { queryParams: { gotoPage: this.page() } });
  }
}
