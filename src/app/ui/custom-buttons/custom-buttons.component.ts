import { Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IconComponent } from '../icon/icon.component';
import { type ButtonKind, plainButtonKinds } from './button-kinds';

/** The app's button. `buttonClick` is guarded against repeated taps; the element's own click is not. */
@Component({
  selector: 'app-custom-buttons',
  imports: [IconComponent, IonIcon],
  templateUrl: './custom-buttons.component.html',
  styleUrl: './custom-buttons.component.scss',
})
export class CustomButtonsComponent {
  readonly buttonText = input<string>();
  readonly buttonType = input<ButtonKind>();
  readonly isDisabled = input(false);
  /** Path of an image file, or the name of a registered icon of the icon set. */
  readonly icon = input<string>();
  readonly iconType = input<string>();
  readonly textStyle = input<string | string[]>();
  /** Seconds after an accepted tap in which further ones are dropped. */
  readonly clickDelay = input(3);
  /** The Enter key in a field of the form around it taps this button too. */
  readonly isSubmit = input(false);
  readonly buttonClick = output();

  protected readonly isPlain = computed(() =>
    plainButtonKinds.some((kind) => kind === this.buttonType()),
  );
  /** In "I Decline" no "I" stands in a line alone. */
  protected readonly joinedText = computed(() => this.buttonText()?.replace(/^I /, 'I\u00a0'));
  protected readonly drawnAs = computed(() => iconForm(this.icon()) || this.iconType());
  private readonly lastTap = signal<number | undefined>(undefined);

  protected tap(): void {
    // Not the clock of the day: setting that back would block the button.
    const now = performance.now();
    const last = this.lastTap();
    if (last !== undefined && Math.floor((now - last) / 1000) < this.clickDelay()) return;
    this.lastTap.set(now);
    this.buttonClick.emit();
  }
}

function iconForm(icon: string | undefined): string | undefined {
  if (!icon) return undefined;
  return icon.includes('.') ? icon.slice(icon.lastIndexOf('.') + 1) : 'svg-name';
}
