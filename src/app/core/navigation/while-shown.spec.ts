import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { whileShown } from './while-shown';

@Component({ selector: 'app-section', template: '' })
class Section {
  readonly whileShown = whileShown();
}

@Component({ imports: [Section], template: '<main><app-section /></main><aside></aside>' })
class Frame {}

describe(whileShown.name, () => {
  it.each([
    { left: 'app-section', listens: false },
    { left: 'main', listens: false },
    { left: 'aside', listens: true },
  ])('listens once $left is left: $listens', ({ left, listens }) => {
    const { debugElement } = TestBed.createComponent(Frame);
    const page = debugElement.nativeElement as HTMLElement;
    const section = debugElement.children[0]?.children[0]?.componentInstance as Section;
    const news = new Subject<void>();
    news.pipe(section.whileShown).subscribe();
    page.querySelector(left)?.dispatchEvent(new Event('ionViewWillLeave'));
    expect(news.observed).toBe(listens);
  });
});
