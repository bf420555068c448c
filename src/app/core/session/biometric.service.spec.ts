import { TestBed } from '@angular/core/testing';
import { BiometricKeychain } from '../device/biometric-keychain';
import { BiometricService } from './biometric.service';

describe('the fingerprint entry of somebody with a new login name', () => {
  it.each([
    { of: 'their own', user: 'Ana@old.test', opens: true, left: 'ana@new.test' },
    { of: 'somebody else', user: 'ben@home.test', opens: true, left: 'ben@home.test' },
    { of: 'nobody who can open it', user: 'ana@old.test', opens: false, left: undefined },
  ])('is afterwards that of $left, where it was that of $of', async ({ user, opens, left }) => {
    let entry: string | undefined = JSON.stringify({ user, credentials: 'secret' });
    const keychain = {
      has: () => Promise.resolve(entry !== undefined),
      read: () => Promise.resolve(opens ? entry : undefined),
      save: (_: string, value: string) => Promise.resolve(void (entry = value)),
      delete: () => Promise.resolve(void (entry = undefined)),
    };
    TestBed.configureTestingModule({
      providers: [{ provide: BiometricKeychain, useValue: keychain }],
    });
    await TestBed.inject(BiometricService).followUserName('ana@old.test', 'ana@new.test');
    expect(entry && JSON.parse(entry)).toEqual(left && { user: left, credentials: 'secret' });
  });
});
