import { TestBed } from '@angular/core/testing';
import { SoftKeyboard } from '@app/core/device/soft-keyboard';
import { TravelAllowanceComponent } from './travel-allowance.component';

it('A travel allowance is typed in whole dollars, and keeps its cents while nobody types', () => {
  const fixture = TestBed.createComponent(TravelAllowanceComponent);
  fixture.componentRef.setInput('label', 'Travel Allowance');
  fixture.componentRef.setInput('value', '99.50');
  const given: unknown[] = [];
  fixture.componentInstance.value.subscribe((value) => given.push(value));
  fixture.detectChanges();
  const field = (fixture.nativeElement as HTMLElement).querySelector('input');
  if (!field) throw new Error('No field.');
  const after = (event: string, text = field.value) => {
    field.value = text;
    field.dispatchEvent(new Event(event));
    fixture.detectChanges();
    return field.value;
  };

  expect(field.value).toBe('99.50');
  expect(after('focus')).toBe('99');
  expect(after('blur')).toBe('99.50');
  after('focus');
  // It is selected, and typed over.
  field.value = '';
  for (const key of '150.50') after('input', field.value + key);
  expect(after('blur')).toBe('150.00');
  after('focus');
  expect(after('input', '')).toBe('');
  expect(given).toEqual([1, 15, 150, null]);
});

it('A travel allowance counts as typed once the keyboard is closed, though the focus stays', () => {
  const fixture = TestBed.createComponent(TravelAllowanceComponent);
  fixture.componentRef.setInput('label', 'Travel Allowance');
  const { isUp } = TestBed.inject(SoftKeyboard);
  const element = fixture.nativeElement as HTMLElement;
  document.body.append(element);
  fixture.detectChanges();
  const field = element.querySelector('input');
  field?.focus();
  isUp.set(true);
  fixture.detectChanges();
  expect(document.activeElement).toBe(field);
  isUp.set(false);
  fixture.detectChanges();
  expect(document.activeElement).not.toBe(field);
});
