/*
 * Gathers what a page stores, shows, sends and logs, and searches all of it for a secret.
 * Requests, socket frames and console messages are collected by listeners from the call of
 * `watchForLeaks` on, so it has to be called before the secret is used. Storage, page content and
 * the phone's reports are read afresh at each search.
 */
import type { Page } from 'playwright-core';
import type { Phone } from './kestrelvane';

/** Returns everything that the browser stores for the app, as one text. */
async function readStorage(page: Page): Promise<string> {
  return page.evaluate(async () => {
    const found: unknown[] = [{ ...localStorage }, { ...sessionStorage }, document.cookie];
    const resultOf = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await resultOf(indexedDB.open(name));
      for (const store of database.objectStoreNames) {
        const records = database.transaction(store).objectStore(store);
        // The second request starts right after the first one's success event, while the
        // transaction is still active. Waiting for anything else in between would let the
        // transaction finish, and `getAll` would throw.
        found.push(await resultOf(records.getAllKeys()), await resultOf(records.getAll()));
      }
      database.close();
    }
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      found.push((await cache.keys()).map(({ url }) => url));
    }
    return JSON.stringify(found);
  });
}

const readPage = (page: Page) =>
  page.evaluate(() => {
    // Text typed into a field changes its `value` property but not the markup, so `outerHTML`
    // alone would miss it.
    const fields = document.querySelectorAll<HTMLInputElement>('input, textarea');
    const inputs = [...fields].map(({ value }) => value);
    return JSON.stringify([
      document.documentElement.outerHTML,
      inputs,
      location.href,
      history.state,
    ]);
  });

/**
 * Records the page's requests and logs from now on. Returns a function that searches them, the page
 * and its storage for a secret, and returns where it has found the secret.
 */
export function watchForLeaks({ page, device }: Phone) {
  const sent: string[] = [];
  const logged: string[] = [];
  page.on('request', (request) => sent.push(request.url(), request.postData() ?? ''));
  page.on('websocket', (socket) =>
    socket.on('framesent', ({ payload }) => sent.push(String(payload))),
  );
  page.on('console', (message) => logged.push(message.text()));

  return async (secret: string): Promise<string[]> => {
    const contents = {
      storage: await readStorage(page),
      page: await readPage(page),
      analytics: JSON.stringify(await device(({ reports }) => reports)),
      requests: sent.join('\n'),
      log: logged.join('\n'),
    };
    // Base64 is compared without its padding, since some encoders omit it: "ab" becomes "YWI=" and
    // is searched as "YWI".
    const encodings = [secret, encodeURIComponent(secret), btoa(secret).replace(/=+$/, '')];
    return Object.entries(contents)
      .filter(([, content]) => encodings.some((encoded) => content.includes(encoded)))
      .map(([place]) => place);
  };
}
