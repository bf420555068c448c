/** A part of the app itself could not be fetched. Each browser has words of its own for it. */
export function isLostFile(error: unknown): boolean {
  return error instanceof TypeError && error.message.includes('module');
}
