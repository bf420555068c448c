/** Stands alone, so that a field outside a form brings no form along. */
export const REQUIRED_MESSAGE = 'This field is required.';
