import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { provideIonicAngular } from '@ionic/angular/provide';
import { HeaderComponent } from './header.component';

describe('the page header', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular()] }));

  it('starts with the button that the page set last, or none', () => {
    @Component({
      imports: [HeaderComponent],
      template: `
        <app-header id="menu" />
        <app-header id="back" [isBackButton]="true" />
        <app-header id="none" [isBackButton]="true" [isMenuButton]="true" />
        <app-header id="back" [isMenuButton]="true" [isBackButton]="true" />
        <app-header id="none" [isMenuButton]="false" />
        <app-header id="none" [hardRemoveMenuButton]="true" />
      `,
    })
    class Page {}
    const fixture = TestBed.createComponent(Page);
    fixture.detectChanges();
    const headers = [...(fixture.nativeElement as HTMLElement).querySelectorAll('app-header')];
    const shown = headers.map((header) => {
      if (header.querySelector('[aria-label="Menu"]')) return 'menu';
      return header.querySelector('[aria-label="Back"]') ? 'back' : 'none';
    });
    expect(shown).toEqual(headers.map((header) => header.id));
  });

  it('goes back by itself only when the page does not listen', () => {
    @Component({
      imports: [HeaderComponent],
      template: `
        <app-header [isBackButton]="true" />
        <app-header [isBackButton]="true" (backclick)="heard.set(true)" />
      `,
    })
    class Page {
      readonly heard = signal(false);
    }
    const navigateBack = vi.spyOn(TestBed.inject(OverlayService), 'navigateBack').mockReturnValue();
    const fixture = TestBed.createComponent(Page);
    fixture.detectChanges();
    const element = fixture.nativeElement as HTMLElement;
    const [silent, listening] = element.querySelectorAll<HTMLElement>('[aria-label="Back"]');

    listening?.click();
    expect(fixture.componentInstance.heard()).toBe(true);
    expect(navigateBack).not.toHaveBeenCalled();
    silent?.click();
    expect(navigateBack).toHaveBeenCalledOnce();
  });
});
