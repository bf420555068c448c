import { Component } from '@angular/core';

/** What a new password needs, told before it is broken. */
@Component({
  selector: 'app-password-rule',
  template: `A new password needs at least eight characters, with an uppercase letter, a lowercase
  letter and a number, and without blanks.`,
  styles: `
    :host {
      display: block;
      color: var(--app-muted);
    }
  `,
})
export class PasswordRuleComponent {}
