import { isAndroid } from './device-platform';

interface CodeCredential extends Credential {
  readonly code: string;
}

/**
 * Waits for the code of a text message, where Android's browser can read it. Phones that can't offer the code
 * above the keyboard, for fields that are marked as "one-time-code". None when no code comes.
 */
export async function readSmsCode(signal: AbortSignal): Promise<string | undefined> {
  if (!isAndroid || !('OTPCredential' in window)) return undefined;
  const wanted = { otp: { transport: ['sms'] }, signal } as CredentialRequestOptions;
  const credential = await navigator.credentials.get(wanted).catch(() => null);
  return (credential as CodeCredential | null)?.code;
}
