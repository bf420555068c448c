import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { page } from 'vitest/browser';
import { SlideComponent, SlidesComponent } from './slides.component';

@Component({
  imports: [SlideComponent, SlidesComponent],
  template: `
    <app-slides [(activeIndex)]="active">
      @for (text of ['One', 'Two', 'Three']; track text) {
        <app-slide style="flex-basis: 80%">{{ text }}</app-slide>
      }
    </app-slides>
  `,
})
class TipsPage {
  readonly active = signal(0);
}

it('Slides are counted right where the next one peeks in', async () => {
  const { active } = TestBed.createComponent(TipsPage).componentInstance;
  const row = page.getByRole('region').element();
  for (const [name, index] of [
    ['Slide 2 of 3', 1],
    ['Slide 3 of 3', 2],
    ['Slide 1 of 3', 0],
  ] as const) {
    await page.getByRole('button', { name }).click();
    await expect.poll(() => active()).toBe(index);
  }
  active.set(2);
  await expect.poll(() => row.scrollLeft + row.clientWidth).toBe(row.scrollWidth);
});
