import { Pipe, type PipeTransform } from '@angular/core';

/** Begins a text with a capital; other values stay as they are. */
@Pipe({ name: 'firstCharCapital' })
export class FirstCharCapitalPipe implements PipeTransform {
  transform(value: string | null | undefined): string;
  transform<T>(value: T): T | string;
  transform(value: unknown): unknown {
    if (!value) return '';
    if (typeof value !== 'string') return value;
    return value.charAt(0).toUpperCase() + value.slice(1);
  }
}
