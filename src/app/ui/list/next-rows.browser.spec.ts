import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { page } from 'vitest/browser';
import { NextRowsComponent } from './next-rows.component';

@Component({
  imports: [NextRowsComponent],
  template: `
    <div role="list" style="height: 200px; overflow: auto">
      @for (row of rows(); track row) {
        <div role="listitem" style="height: 50px">{{ row }}</div>
      }
      <app-next-rows threshold="100px" [list]="this" />
    </div>
  `,
})
class ListPage {
  readonly rows = signal([1]);
  readonly hasMore = signal(true);

  loadMore(): Promise<void> {
    this.rows.update((rows) => [...rows, rows.length + 1]);
    return Promise.resolve();
  }
}

it('brings rows for as long as the end is near, and again once somebody scrolls there', async () => {
  const { rows, hasMore } = TestBed.createComponent(ListPage).componentInstance;
  const list = page.getByRole('list').element();
  const isFull = () => list.scrollHeight - list.clientHeight >= 100;
  await expect.poll(isFull).toBe(true);
  const atFirst = rows().length;
  list.scrollTo(0, list.scrollHeight);
  await expect.poll(() => rows().length).toBeGreaterThan(atFirst);
  hasMore.set(false);
  await expect.element(page.getByText('Loading more data')).not.toBeInTheDocument();
});
