import { loadWithRetry } from '@kestrelvane/ui_base/src/loadWithRetry';
import { readSaved, save } from './savedValues';
import { readVaultKey } from './vaultKey';

/** A text that is stored encrypted. */
export interface Secret {
  read(): Promise<string | null>;
  write(text: string): Promise<void>;
}

const NONCE_BYTES = 12;

/** Creates a secret for browsers without encryption: it is lost when the page closes. */
export function createMemorySecret(): Secret {
  let secret: string | null = null;
  return {
    read: async () => secret,
    async write(text) {
      secret = text;
    },
  };
}

export function createEncryptedSecret(name: string): Secret {
  let key: Promise<CryptoKey> | undefined;
  const vaultKey = () => {
    key ??= readVaultKey().catch((failure) => {
      // Forgets the failure, so that the next call reads the key again.
      key = undefined;
      throw failure;
    });
    return key;
  };
  /**
   * The last read or write of the secret. The next one waits for it, because encryption takes time,
   * and the last write must win.
   */
  let last: Promise<unknown> = Promise.resolve();
  const inTurn = <T>(step: () => Promise<T>): Promise<T> => {
    const turn = last.then(step);
    last = turn.catch(() => {});
    return turn;
  };

  return {
    read: () =>
      inTurn(async () => {
        const encrypted = readSaved(name);
        if (!encrypted) return null;
        const bytes = Uint8Array.from(atob(encrypted), (char) => char.charCodeAt(0));
        const decrypted = await crypto.subtle.decrypt(
          { name: 'AES-GCM', iv: bytes.slice(0, NONCE_BYTES) },
          // Tries twice: a browser's database may fail only once, and the user would look signed out.
          await vaultKey().catch(vaultKey),
          bytes.slice(NONCE_BYTES),
        );
        return new TextDecoder().decode(decrypted);
      }),
    write(text) {
      // Deletes the secret at once, too: the page may close before the queued step runs.
      if (!text) save(name, null);
      return inTurn(async () => {
        if (!text) return save(name, null);
        const iv = crypto.getRandomValues(new Uint8Array(NONCE_BYTES));
        const encrypted = await crypto.subtle.encrypt(
          { name: 'AES-GCM', iv },
          // Retries without end, because a sign-in is written only once. Until then, the next start
          // must not find a former secret.
          await loadWithRetry(vaultKey, () => save(name, null)),
          new TextEncoder().encode(text),
        );
        save(name, btoa(String.fromCharCode(...iv, ...new Uint8Array(encrypted))));
      });
    },
  };
}
