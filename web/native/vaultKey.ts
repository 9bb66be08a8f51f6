const STORE = 'keys';
const NAME = 'settings';

const resultOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function openKeys(): Promise<IDBDatabase> {
  const request = indexedDB.open('kestrelvane-vault', 1);
  request.onupgradeneeded = () => request.result.createObjectStore(STORE);
  return resultOf(request);
}

/**
 * Returns the key that encrypts the account tokens. Scripts can use the key but can't export it, so
 * a copy of the browser's storage alone reveals nothing.
 */
export async function readVaultKey(): Promise<CryptoKey> {
  const keys = await openKeys();
  const savedKey: CryptoKey | undefined = await resultOf(
    keys.transaction(STORE).objectStore(STORE).get(NAME),
  );
  if (savedKey) return savedKey;

  const newKey = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Uses the key that another tab may have saved in the meantime.
  const transaction = keys.transaction(STORE, 'readwrite');
  const store = transaction.objectStore(STORE);
  const otherTabsKey: CryptoKey | undefined = await resultOf(store.get(NAME));
  if (otherTabsKey) return otherTabsKey;
  await resultOf(store.add(newKey, NAME));
  return newKey;
}
