import {
  type LogicFn,
  type PathKind,
  REQUIRED,
  type SchemaPath,
  type SchemaPathRules,
  type ValidationError,
  metadata,
  patternError,
  requiredError,
  validate,
} from '@angular/forms/signals';
import { REQUIRED_MESSAGE } from './required-message';

type Path<Value, Kind extends PathKind> = SchemaPath<Value, SchemaPathRules.Supported, Kind>;

export { REQUIRED_MESSAGE };

/** Nothing chosen and blanks alone are no answer; "no" and 0 are. */
export function isAnswer(value: unknown): boolean {
  if (typeof value === 'string') return value.trim() !== '';
  if (Array.isArray(value)) return value.length > 0;
  return value != null && !Number.isNaN(value);
}

/**
 * The field needs an answer, and its label says so. Angular's own `required` takes an empty list for an
 * answer and "no" for none: it is for a box that has to be ticked.
 */
export function requireAnswer<Value, Kind extends PathKind = PathKind.Root>(
  path: Path<Value, Kind>,
  options: {
    when?: NoInfer<LogicFn<Value, boolean, Kind>>;
    message?: string | NoInfer<LogicFn<Value, string, Kind>>;
  } = {},
): void {
  const { when = () => true, message = REQUIRED_MESSAGE } = options;
  metadata(path, REQUIRED, when);
  validate(path, (field) => {
    if (!when(field) || isAnswer(field.value())) return undefined;
    return requiredError({ message: typeof message === 'string' ? message : message(field) });
  });
}

/** What is typed has to look like this; an empty field may stay empty. */
export function requirePattern<Value, Kind extends PathKind = PathKind.Root>(
  path: Path<Value, Kind>,
  pattern: RegExp,
  message?: string,
): void {
  validate(path, ({ value }) => patternFault(value(), pattern, message));
}

export function patternFault(
  value: unknown,
  pattern: RegExp,
  message = 'Please check this entry.',
): ValidationError | undefined {
  const fits = !isAnswer(value) || pattern.test(String(value));
  return fits ? undefined : patternError(pattern, { message });
}
