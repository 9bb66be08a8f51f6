/*
 * Checks what survives a restart of the app: the user's settings, the language and the encrypted
 * secrets. A restart is played by creating the constants or the secret anew over the same
 * `localStorage`, which is cleared after each test.
 */
import { DateFormatterType } from '@kestrelvane/ui_base';
import { afterEach, expect, test, vi } from 'vitest';
import { createConstantsModule } from './ConstantsModule';
import { changeDateOrder } from './dateFormat';
import { KVMeModule } from './KVMeModule';
import { readLanguage } from './readLanguage';
import { createEncryptedSecret } from './secrets';
import { readVaultKey } from './vaultKey';

// The factory makes one key and returns its promise on each call, so a secret written by one
// instance can be decrypted by another.
vi.mock('./vaultKey', () => {
  const key = crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  return { readVaultKey: vi.fn(() => key) };
});

afterEach(() => localStorage.clear());

test('the next start has the settings of the user, but those of the server win', () => {
  const first = createConstantsModule();
  expect(first).toMatchObject({ os: 'android', theme: 'light', reversed: false });

  KVMeModule.applySwitch('personalized_night_mode', true);
  KVMeModule.applySwitch('personalized_reverse_color', true);
  changeDateOrder(DateFormatterType.dmy);
  globalThis.kestrelvaneHost = { hostConfig: '{}', os: 'ios' };

  expect(createConstantsModule()).toMatchObject({
    os: 'ios',
    theme: 'dark',
    reversed: true,
    date_format_type: DateFormatterType.dmy,
    device_id: first.device_id,
    hostConfig: '{}',
  });
});

// "de@posix" is cut to "de", which `maximize()` completes with DE. "C" and the empty tag make
// `Intl.Locale` throw, so both end as "en" with US.
test.each([
  ['zh-HK', { app_lang: 'zh', app_country: 'HK' }],
  ['de@posix', { app_lang: 'de', app_country: 'DE' }],
  ['C', { app_lang: 'en', app_country: 'US' }],
  ['', { app_lang: 'en', app_country: 'US' }],
])('the app starts in a browser whose language is "%s"', (tag, language) => {
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(tag);
  expect(readLanguage()).toEqual(language);
});

test('a secret survives a restart, but is only stored encrypted', async () => {
  await createEncryptedSecret('token').write('my-token');

  expect(JSON.stringify(localStorage)).not.toContain('my-token');
  expect(await createEncryptedSecret('token').read()).toBe('my-token');
});

test('the last write of a secret wins, and an empty one deletes it', async () => {
  const secret = createEncryptedSecret('token');
  secret.write('first');
  secret.write('second');
  expect(await secret.read()).toBe('second');

  // This write is still queued when the empty one removes "second" from the storage at once. The
  // queue then stores "third" and deletes it again, hence the second check after `deleted`.
  secret.write('third');
  const deleted = secret.write('');
  // The page may close right after a sign-out.
  expect(localStorage).toHaveLength(0);
  await deleted;
  expect(localStorage).toHaveLength(0);
  expect(await secret.read()).toBeNull();
});

test('a secret is stored and read although the database with its key has failed', async () => {
  await createEncryptedSecret('token').write('former');
  vi.useFakeTimers();
  vi.mocked(readVaultKey).mockRejectedValueOnce('lost').mockRejectedValueOnce('lost');
  const written = createEncryptedSecret('token').write('my-token');
  await vi.advanceTimersByTimeAsync(1000);
  // The former secret is gone while the key is still being retried, so a restart now would not
  // find it.
  expect(localStorage).toHaveLength(0);
  await vi.advanceTimersByTimeAsync(2000);
  await written;
  vi.useRealTimers();

  // One failure is all that `read` tolerates, because it asks for the key just twice.
  vi.mocked(readVaultKey).mockRejectedValueOnce('lost');
  expect(await createEncryptedSecret('token').read()).toBe('my-token');
});
