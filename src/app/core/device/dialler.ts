/**
 * Opens the phone's dialler. Of a number that the platform sent, only what can be dialled is taken: a comma waits before
 * the extension.
 */
export function dial(number: string): void {
  const digits = number.replace(/(ext|x)\D*/i, ',').replace(/(?!^\+)[^\d,]/g, '');
  if (digits) location.href = `tel:${digits}`;
}
