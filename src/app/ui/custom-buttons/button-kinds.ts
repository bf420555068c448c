/** The kinds that are drawn as a plain button; each is a style class of custom-buttons.component.scss. */
export const plainButtonKinds = [
  'app-btn-primary',
  'app-btn-primary-outline',
  'app-btn-primary-outline-sm',
  'app-btn-primary-dark',
  'app-btn-popup-primary-dark',
  'app-btn-popup-primary-outline',
  'app-btn-secondary',
  'app-btn-primary-sm',
  'app-btn-primary-dark-sm',
  'app-btn-primary-light-blue-sm',
  'app-btn-secondary-sm',
  'shift-btn',
  'app-btn-primary-light',
  'app-btn-tertiary-light-blue',
  'app-btn-primary-dark-with-image',
  'app-btn-papaya',
  'app-btn-butterfly',
] as const;

export type ButtonKind =
  (typeof plainButtonKinds)[number] | 'app-btn-with-image' | 'app-multicolor-btn-with-image';

/** What is still to do has the loud button; once it is done, or while nobody knows, the button steps back. */
export const stepButton = (isDone: boolean | undefined): ButtonKind =>
  isDone === false ? 'app-btn-primary-dark' : 'app-btn-primary-outline';
