import { Component, input, type OnDestroy, type OnInit, signal } from '@angular/core';
import { ICON_PDF } from '@app/core/app-icons';
import { isPicture } from './upload-rules';

/** A file that was picked, as a small picture with its name below. */
@Component({
  selector: 'app-file-thumbnail',
  template: `
    <img [class.picture]="address()" [src]="address() ?? icon" alt="" />
    <span>{{ file().name }}</span>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--app-space-1);
      min-width: 0;
    }

    img {
      box-sizing: border-box;
      width: 100%;
      aspect-ratio: 3 / 4;
      border: 1px solid var(--app-line);
      border-radius: var(--app-radius-small);
      padding: 25%;
      background: var(--app-ground);
      object-fit: contain;
    }

    .picture {
      padding: 0;
      object-fit: cover;
    }

    span {
      overflow: hidden;
      color: var(--app-muted);
      font-size: 0.75rem;
      text-align: center;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class FileThumbnailComponent implements OnInit, OnDestroy {
  readonly file = input.required<File>();

  protected readonly icon = ICON_PDF;
  protected readonly address = signal<string | undefined>(undefined);

  ngOnInit(): void {
    if (isPicture(this.file())) this.address.set(URL.createObjectURL(this.file()));
  }

  ngOnDestroy(): void {
    const address = this.address();
    if (address) URL.revokeObjectURL(address);
  }
}
