const STORE = 'keys';
const NAME = 'settings';

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function openKeys(): Promise<IDBDatabase> {
  const request = indexedDB.open('kestrelvane-vault', 1);
  request.onupgradeneeded = () => request.result.createObjectStore(STORE);
  return settled(request);
}

/**
 * The key that the account tokens are kept under. Scripts can use it but can't read it out, so
 * a copy of the browser's storage alone opens nothing.
 */
export async function readVaultKey(): Promise<CryptoKey> {
  const keys = await openKeys();
  const kept: CryptoKey | undefined = await settled(
    keys.transaction(STORE).objectStore(STORE).get(NAME),
  );
  if (kept) return kept;

  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another tab may have made one in the meantime: the first one stays.
  const transaction = keys.transaction(STORE, 'readwrite');
  const store = transaction.objectStore(STORE);
  const first: CryptoKey | undefined = await settled(store.get(NAME));
  if (first) return first;
  await settled(store.add(made, NAME));
  return made;
}
