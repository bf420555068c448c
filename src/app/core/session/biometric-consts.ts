/** The keychain entry of the biometric sign-in and its texts. */
export const BiometricConsts = {
  AUTH_KEYCHAIN: 'candidate-orvia',
  AUTH_PROMPT_MESSAGE: 'Touch the sensor or enter your password to login.',
  RENAME_PROMPT_MESSAGE: 'Touch the sensor to log in with your new email address from now on.',
  CONFIRMATION_MESSAGE: 'Your credentials will be saved to the keychain for fast login.',
  CONFIRMATION_HEADER: 'Do you want to use your Face or Fingerprint ID to login?',
} as const;
