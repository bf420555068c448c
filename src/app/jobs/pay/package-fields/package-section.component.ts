import { Component, inject, input } from '@angular/core';
import { ICON_INFO } from '@app/core/app-icons';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { IconComponent } from '@app/ui/icon/icon.component';

/** One part of a pay package: its heading with what the agency says of it, and the field below. */
@Component({
  selector: 'app-package-section',
  imports: [IconComponent],
  template: `
    <header>
      @if (icon(); as src) {
        <app-icon [src]="src" />
      }
      <h3>{{ heading() }} <span class="app-star" aria-hidden="true"></span></h3>
      @if (help()) {
        <button
          type="button"
          class="app-icon-button"
          [attr.aria-label]="'About ' + heading()"
          (click)="explain($event)"
        >
          <app-icon keepsColours [src]="infoIcon" />
        </button>
      }
      <span class="action"><ng-content select="[headingAction]" /></span>
    </header>
    <ng-content />
  `,
  styleUrl: './package-section.component.scss',
  host: { class: 'app-titled' },
})
export class PackageSectionComponent {
  private readonly overlays = inject(OverlayService);

  readonly heading = input.required<string>();
  readonly icon = input<string>();
  /** May hold markup. */
  readonly help = input<string | null>();

  protected readonly infoIcon = ICON_INFO;

  protected async explain(event: Event): Promise<void> {
    await this.overlays.showInfoPopover(event, this.help() ?? '');
  }
}
