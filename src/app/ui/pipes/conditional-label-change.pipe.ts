import { Pipe, type PipeTransform } from '@angular/core';

const physicianOfferings = ['Physician', 'PHYS_ADV_PRACTICE'];

/** Only the first one that fits is applied. */
const changes = [
  ['Profession', 'Specialty'],
  ['profession', 'specialty'],
  ['specialty', 'subspecialty'],
  ['Specialty', 'Subspecialty'],
] as const;

/** Physicians choose a specialty where others choose a profession. */
@Pipe({ name: 'conditionalLabelChange' })
export class ConditionalLabelChangePipe implements PipeTransform {
  /** The offering is a code, its shown name, or a list of codes. */
  transform<T extends string | null | undefined>(
    label: T,
    offering: string | readonly string[] | null | undefined,
  ): T | string {
    if (!label || !physicianOfferings.some((each) => offering?.includes(each))) return label;
    const change = changes.find(([from]) => label.includes(from));
    return change ? label.replace(change[0], change[1]) : label;
  }
}
