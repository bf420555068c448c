import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { whileShown } from './while-shown';

@Component({ selector: 'app-section', template: '<p></p>' })
class Section {
  readonly whileShown = whileShown();
}

@Component({ imports: [Section], template: '<main><app-section /></main><aside></aside>' })
class Frame {}

describe(whileShown.name, () => {
  it.each([
    { event: 'ionViewWillLeave', on: 'app-section', listens: false },
    { event: 'ionViewWillLeave', on: 'main', listens: false },
    { event: 'ionViewWillLeave', on: 'aside', listens: true },
    { event: 'ionViewWillEnter', on: 'app-section', listens: false },
    { event: 'ionViewWillEnter', on: 'p', listens: true },
  ])('listens after $event on $on: $listens', ({ event, on, listens }) => {
    const { debugElement } = TestBed.createComponent(Frame);
    const page = debugElement.nativeElement as HTMLElement;
    const section = debugElement.children[0]?.children[0]?.componentInstance as Section;
    const news = new Subject<void>();
    news.pipe(section.whileShown).subscribe();
    page.querySelector(on)?.dispatchEvent(new Event(event));
    expect(news.observed).toBe(listens);
  });
});
