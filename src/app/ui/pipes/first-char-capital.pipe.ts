import { Pipe, type PipeTransform } from '@angular/core';
import { beginWithCapital } from '@app/core/forms/spelling';

/** Begins a text with a capital; other values stay as they are. */
@Pipe({ name: 'firstCharCapital' })
export class FirstCharCapitalPipe implements PipeTransform {
  transform(value: string | null | undefined): string;
  transform<T>(value: T): T | string;
  transform(value: unknown): unknown {
    if (!value) return '';
    if (typeof value !== 'string') return value;
    return beginWithCapital(value);
  }
}
