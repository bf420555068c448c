/** "Registered Nurse - Telemetry", as far as the platform tells it. */
export function roleOf(shift: {
  readonly profession?: string | null;
  readonly specialty?: string | null;
}): string {
  return [shift.profession, shift.specialty].filter(Boolean).join('\u00a0- ');
}
