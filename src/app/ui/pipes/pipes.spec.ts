import { SecurityContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DomSanitizer } from '@angular/platform-browser';
import { ConditionalLabelChangePipe } from './conditional-label-change.pipe';
import { FirstCharCapitalPipe } from './first-char-capital.pipe';
import { SafeHtmlPipe } from './safe-html.pipe';
import { ThousandMaskPipe } from './thousand-mask.pipe';

it.each([
  [0, '$0.00'],
  [999.5, '$999.50'],
  [999.999, '$1,000.00'],
  [1000, '$1K'],
  [1999.99, '$1K'],
  [1_234_567, '$1,234K'],
  [-1500, '-$1,500.00'],
  ['$500', '$500.00'],
  ['$2500', '$2K'],
  ['1,200', '$1K'],
  ['on request', 'on request'],
  ['', ''],
  [undefined, ''],
])('shows the amount %s as %s', (amount, shown) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  expect(new ThousandMaskPipe().transform(amount)).toBe(shown);
});

it.each([
  ['Select Profession', 'Physician', 'Select Specialty'],
  ['Primary Specialty', ['PHYS_ADV_PRACTICE'], 'Primary Subspecialty'],
  ['Choose your specialty', 'PHYS_ADV_PRACTICE', 'Choose your subspecialty'],
  ['Profession and Specialty', 'Physician', 'Specialty and Specialty'],
  ['Career Field', 'Physician', 'Career Field'],
  ['Profession', 'NURSING', 'Profession'],
  ['Profession', undefined, 'Profession'],
])('labels "%s" for %s as "%s"', (label, offering, shown) => {
  expect(new ConditionalLabelChangePipe().transform(label, offering)).toBe(shown);
});

it.each([
  ['night shift', 'Night shift'],
  ['ICU', 'ICU'],
  [undefined, ''],
  [0, ''],
  [42, 42],
])('begins %s as %s', (value, shown) => {
  expect(new FirstCharCapitalPipe().transform(value)).toBe(shown);
});

describe('markup of the server', () => {
  function show(markup: string): HTMLElement {
    const html = TestBed.runInInjectionContext(() => new SafeHtmlPipe()).transform(markup);
    const box = document.createElement('div');
    box.innerHTML = TestBed.inject(DomSanitizer).sanitize(SecurityContext.HTML, html) ?? '';
    return box;
  }

  it('keeps its formatting', () => {
    const markup = '<p class="pay" style="color: red"><b>36 h</b><br>a week</p>';
    expect(show(markup).innerHTML).toBe(markup);
  });

  it.each([
    'Apply<script>alert(1)</script>',
    '<img src="x" onerror="alert(1)">Apply',
    '<a href="javascript:alert(1)">Apply</a>',
    '<a href="java&#10;script:alert(1)">Apply</a>',
    '<svg onload="alert(1)"></svg>Apply',
    '<iframe srcdoc="<script>alert(1)</script>"></iframe>Apply',
    '<style>* { display: none }</style>Apply',
    '<label for="alert">Apply</label><b id="alert"></b>',
    '<button popovertarget="alert">Apply</button><div popover="auto"></div>',
    '<form action="/alert"><button commandfor="alert" command="show-modal">Apply</button></form>',
  ])('shows the text of %s and runs nothing', (markup) => {
    const shown = show(markup);
    expect(shown.textContent).toBe('Apply');
    expect(shown.innerHTML).not.toMatch(/alert|display|popover/);
  });

  it('opens its links outside of the app', () => {
    const link = show('<a href="https://example.org">Facility</a>').querySelector('a');
    expect([link?.target, link?.rel]).toEqual(['_blank', 'noopener']);
  });
});
