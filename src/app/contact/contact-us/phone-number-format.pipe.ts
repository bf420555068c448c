import { Pipe, type PipeTransform } from '@angular/core';

/** "512-555-0199" → "(512) 555-0199"; a number that begins with a bracket has its form already. */
@Pipe({ name: 'phoneNumberFormat' })
export class PhoneNumberFormatPipe implements PipeTransform {
  transform(phone: string): string;
  transform(phone: string | null | undefined): string | null | undefined;
  transform(phone: string | null | undefined): string | null | undefined {
    if (phone == null || phone.startsWith('(')) return phone;
    return `(${phone.slice(0, 3)})${phone.slice(3)}`.replace('-', ' ');
  }
}
