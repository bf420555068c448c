import type { Signal } from '@angular/core';
import {
  type FieldContext,
  type LogicFn,
  metadata,
  type PathKind,
  patternError,
  type ReadonlyFieldState,
  REQUIRED,
  requiredError,
  type SchemaPath,
  type SchemaPathRules,
  validate,
  type ValidationError,
  type ValidationResult,
} from '@angular/forms/signals';
import { REQUIRED_MESSAGE } from './required-message';

type Path<Value, Kind extends PathKind> = SchemaPath<Value, SchemaPathRules.Supported, Kind>;

/** Nothing chosen and blanks alone are no answer; "no" and 0 are. */
export function isAnswered(value: unknown): boolean {
  if (typeof value === 'string') return value.trim() !== '';
  if (Array.isArray(value)) return value.length > 0;
  return value != null && !Number.isNaN(value);
}

/** What a widget knows of its field. */
export abstract class AnswerWidget {
  /** There is nothing to choose, or what has to be answered before can't be. */
  abstract readonly isUnanswerable: Signal<boolean>;
}

/** Somebody could give an answer here, if only after another one. */
export function canBeAnswered(field: ReadonlyFieldState<unknown>): boolean {
  const isUnanswerable = field
    .formFieldBindings()
    .some(({ injector }) => injector.get(AnswerWidget, null, { self: true })?.isUnanswerable());
  return !field.hidden() && !isUnanswerable;
}

/**
 * The field needs an answer if it can have one, and its label says so. Angular's own `required` takes an empty list
 * for an answer and "no" for none: it is for a box that has to be ticked.
 */
export function requireAnswer<Value, Kind extends PathKind = PathKind.Root>(
  path: Path<Value, Kind>,
  options: {
    when?: NoInfer<LogicFn<Value, boolean, Kind>>;
    /** What is saved would be nothing without it, even where there is nothing to choose. */
    isEssential?: boolean;
    message?: string | NoInfer<LogicFn<Value, string, Kind>>;
  } = {},
): void {
  const { when = () => true, isEssential = false, message = REQUIRED_MESSAGE } = options;
  const isNeeded: LogicFn<Value, boolean, Kind> = (field) =>
    when(field) && (isEssential || canBeAnswered(field.state));
  metadata(path, REQUIRED, isNeeded);
  validate(path, (field) => {
    if (isAnswered(field.value()) || !isNeeded(field)) return undefined;
    return requiredError({ message: typeof message === 'string' ? message : message(field) });
  });
}

/**
 * Judges an answer once it is changed here: what is stored was accepted before, and is no reason to refuse everything
 * else.
 */
export function judge<Value, Kind extends PathKind = PathKind.Root>(
  path: Path<Value, Kind>,
  faultOf: (field: FieldContext<Value, Kind>) => ValidationResult,
): void {
  validate(path, (field) => (field.state.dirty() ? faultOf(field) : undefined));
}

/** What is typed has to look like this; an empty field may stay empty. */
export function requirePattern<Value, Kind extends PathKind = PathKind.Root>(
  path: Path<Value, Kind>,
  pattern: RegExp,
  message?: string,
): void {
  judge(path, ({ value }) => patternFault(value(), pattern, message));
}

export function patternFault(
  value: unknown,
  pattern: RegExp,
  message = 'Please check this entry.',
): ValidationError | undefined {
  const fits = !isAnswered(value) || pattern.test(String(value));
  return fits ? undefined : patternError(pattern, { message });
}
