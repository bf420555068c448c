import { pattern, required, type SchemaPath, validate } from '@angular/forms/signals';
import { REQUIRED_MESSAGE } from '@app/core/forms/required-message';

/** At least eight characters with a digit, a lower-case and an upper-case letter, and no blanks. */
const STRONG = /^(?=.*\d)(?=.*[a-z])(?=.*[A-Z])\S{8,}$/;

/** What a new password needs, told before it is broken. */
export const PASSWORD_HINT =
  'At least eight characters, with an uppercase letter, a lowercase letter and a number, and without blanks.';

/** Rules of a password that the platform takes. */
export function passwordRules(password: SchemaPath<string>): void {
  required(password, { message: REQUIRED_MESSAGE });
  pattern(password, STRONG, {
    message:
      'Password is case sensitive and must contain at least eight characters, including at least one uppercase, lowercase letter and number.',
  });
}

/** Rules of a new password and its repetition. */
export function newPasswordRules(password: SchemaPath<string>, confirm: SchemaPath<string>): void {
  passwordRules(password);
  required(confirm, { message: REQUIRED_MESSAGE });
  validate(confirm, ({ value, valueOf }) => {
    if (!value() || value() === valueOf(password)) return undefined;
    return { kind: 'mismatch', message: 'Password and Confirm Password fields should match.' };
  });
}
