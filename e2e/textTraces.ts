/*
 * Finds out where a secret text has been left behind. `watchForTraces` starts to record requests,
 * socket frames and console messages, so it has to be called before the text is entered. The
 * function it returns reads storage and page at the time of the call, and searches them together
 * with the records.
 */
import type { Page } from 'playwright-core';
import type { Phone } from './kestrelvane';

/** Every text that the browser keeps for the app. */
async function readStorage(page: Page): Promise<string> {
  return page.evaluate(async () => {
    const found: unknown[] = [{ ...localStorage }, { ...sessionStorage }, document.cookie];
    const answerOf = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await answerOf(indexedDB.open(name));
      for (const store of database.objectStoreNames) {
        const records = database.transaction(store).objectStore(store);
        // The second request starts as soon as the first is answered, while the transaction is
        // still active. Waiting for something else in between would let the transaction end.
        found.push(await answerOf(records.getAllKeys()), await answerOf(records.getAll()));
      }
      // A connection left open could block the app when it upgrades or deletes the database.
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
    const fields = document.querySelectorAll<HTMLInputElement>('input, textarea');
    // The HTML doesn't show what a user has typed into a field, so the values are read separately.
    const typed = [...fields].map(({ value }) => value);
    return JSON.stringify([
      document.documentElement.outerHTML,
      typed,
      location.href,
      history.state,
    ]);
  });

/** Notes all that leaves the page from now on, and tells later where a text has been left behind. */
export function watchForTraces({ page, device }: Phone) {
  const sent: string[] = [];
  const logged: string[] = [];
  page.on('request', (request) => sent.push(request.url(), request.postData() ?? ''));
  page.on('websocket', (socket) =>
    socket.on('framesent', ({ payload }) => sent.push(String(payload))),
  );
  page.on('console', (message) => logged.push(message.text()));

  return async (text: string): Promise<string[]> => {
    const places = {
      storage: await readStorage(page),
      page: await readPage(page),
      analytics: JSON.stringify(await device(({ reports }) => reports)),
      requests: sent.join('\n'),
      log: logged.join('\n'),
    };
    // Without its padding, the Base64 form is found in both spellings: "abcd" gives YWJjZA==,
    // which is searched as YWJjZA. `btoa` throws for characters beyond Latin-1, so the text has to
    // do without them.
    const forms = [text, encodeURIComponent(text), btoa(text).replace(/=+$/, '')];
    return Object.entries(places)
      .filter(([, content]) => forms.some((form) => content.includes(form)))
      .map(([place]) => place);
  };
}
