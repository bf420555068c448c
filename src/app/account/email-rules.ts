import type { SchemaPath } from '@angular/forms/signals';
import { requireAnswer, requirePattern } from '@app/core/forms/form-rules';

const EMAIL = /^[\w.-]+@[\w.-]+\.[a-zA-Z]{2,5}$/;

export const isEmail = (text: string): boolean => EMAIL.test(text);

/** The address that an account is known by. */
export function emailRules(path: SchemaPath<string>): void {
  requireAnswer(path);
  anyEmailRules(path);
}

/** An address that may be left out. */
export function anyEmailRules<Text extends string | null>(path: SchemaPath<Text>): void {
  requirePattern(path, EMAIL, 'Please enter a valid email.');
}

/** An address that the platform has to know: accounts come from elsewhere, too, as "maya+travel@mail.test". */
export function accountEmailRules<Text extends string | null>(path: SchemaPath<Text>): void {
  requirePattern(path, /^[^\s@]+@[^\s@]+\.[^\s@]+$/, 'Please enter a valid email.');
}
