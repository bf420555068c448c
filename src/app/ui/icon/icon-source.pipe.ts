import { Pipe, type PipeTransform } from '@angular/core';
import { firstIcons } from '../../../generated/first-icons';

/** Where the icon of a path is found: those of the first screens come with the code. */
export const iconSource = (path: string): string => firstIcons[path.replace(/^\/?/, '/')] ?? path;

/** For an icon in colours of its own: `<img [src]="'/assets/icon/menu.svg' | iconSource" alt="" />`. */
@Pipe({ name: 'iconSource' })
export class IconSourcePipe implements PipeTransform {
  readonly transform = iconSource;
}
