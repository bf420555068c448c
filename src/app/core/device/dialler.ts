/** Opens the phone's dialler. Of a number that the platform sent, only what can be dialled is taken. */
export function dial(number: string): void {
  const digits = number.replace(/(?!^\+)\D/g, '');
  if (digits) location.href = `tel:${digits}`;
}
