import { Component, computed, input, output } from '@angular/core';
import { LegalLinksComponent } from '@app/ui/legal-links/legal-links.component';

/** The foot of a screen for one way in: the other way, and the agency's terms. */
@Component({
  selector: 'app-entry-foot',
  imports: [LegalLinksComponent],
  template: `
    <div class="other">
      <span>{{ question() }}</span>
      <button class="app-link" type="button" (click)="choose.emit()">
        <img alt="" [src]="icon()" />
        {{ way() }}
      </button>
    </div>
    <app-legal-links />
  `,
  styles: `
    .other {
      display: grid;
      justify-items: center;
      border-top: 1px solid var(--app-line);
      padding: var(--app-space-4) var(--app-space-4) 0;
      font-size: min(1em, 6vw);
      text-align: center;
    }

    .app-link {
      display: flex;
      gap: var(--app-space-2);
      align-items: center;
    }

    img {
      width: 24px;
      height: 24px;
    }
  `,
})
export class EntryFootComponent {
  readonly question = input.required<string>();
  readonly way = input.required<'Login' | 'Sign Up'>();
  readonly choose = output();

  protected readonly icon = computed(() =>
    this.way() === 'Login'
      ? '/assets/app-entry/login-icon.png'
      : '/assets/app-entry/register-icon.png',
  );
}
