import { Directive, effect, inject, input, TemplateRef, ViewContainerRef } from '@angular/core';
import type { FieldTree } from '@angular/forms/signals';

/**
 * Leaves a field, or what stands around several, out of the page while the form's rules hide it:
 * `<app-text-field *appShown="form.phone" label="Phone" [formField]="form.phone" />`
 */
@Directive({ selector: '[appShown]' })
export class ShownDirective {
  readonly appShown = input.required<FieldTree<unknown>>();

  constructor() {
    const template = inject<TemplateRef<unknown>>(TemplateRef);
    const place = inject(ViewContainerRef);
    effect(() => {
      const isShown = !this.appShown()().hidden();
      if (!isShown) place.clear();
      else if (place.length === 0) place.createEmbeddedView(template);
    });
  }
}
