/*
 * Checks when the app holds its user socket open and that the socket's token never reaches browser
 * storage. Listeners on the page keep a count of open sockets and a list of tokens, and the test
 * compares both after a restart, a trip to the background and a cut connection. The tokens
 * gathered on the way are then searched for in a dump of the storage.
 */
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();
const DEMO = 'demo@kestrelvane.example';

/**
 * Returns everything in the browser's storage that a script could read there. This function runs in
 * the page.
 */
async function readStorage(): Promise<string> {
  // Declared inside the function because `page.evaluate` sends only this function's source to the
  // page, where helpers from the module don't exist.
  const resultOf = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const found: unknown[] = [localStorage, sessionStorage, document.cookie];
  for (const { name = '' } of await indexedDB.databases()) {
    const database = await resultOf(indexedDB.open(name));
    for (const store of database.objectStoreNames) {
      const records = database.transaction(store).objectStore(store);
      found.push(await resultOf(records.getAllKeys()), await resultOf(records.getAll()));
    }
    database.close();
  }
  return JSON.stringify(found);
}

it("keeps the user's socket open while the app is in the foreground, and doesn't store its token", async () => {
  const { page, device, restart } = await kestrelvane.open({ account: DEMO });
  const tokens: string[] = [];
  const frames: string[] = [];
  let openSockets = 0;
  page.on('websocket', (socket) => {
    const token = /\/user\?tk=(\w+)$/.exec(socket.url())?.[1];
    if (!token) return;
    tokens.push(token);
    openSockets += 1;
    socket.on('close', () => {
      openSockets -= 1;
    });
    socket.on('framereceived', ({ payload }) => frames.push(String(payload)));
  });
  // Count the sockets from zero when the page reloads: the browser reports no `close` for those of
  // the old page.
  page.on('framenavigated', () => {
    openSockets = 0;
    // Emptied in place, so `openedSoFar` counts from the last navigation: the three tokens checked
    // at the end all belong to the restarted page.
    tokens.length = 0;
  });
  const waitForSockets = (expected: { open: number; openedSoFar: number }) =>
    expect.poll(() => ({ open: openSockets, openedSoFar: tokens.length })).toEqual(expected);

  await restart();
  await waitForSockets({ open: 1, openedSoFar: 1 });
  await device((phone) => phone.toBackground());
  await waitForSockets({ open: 0, openedSoFar: 1 });
  await device((phone) => phone.toForeground());
  await waitForSockets({ open: 1, openedSoFar: 2 });
  // The expected third token shows that the app reconnects by itself while it stays in the
  // foreground.
  await kestrelvane.local('POST', 'sockets/cut', { path: '/user' });
  await waitForSockets({ open: 1, openedSoFar: 3 });
  const push = { account: DEMO, channel: 'kv_order', data: {} };
  const readFrames = () => kestrelvane.local('POST', 'push', push).then(() => frames);
  await expect.poll(readFrames).not.toEqual([]);

  const stored = await page.evaluate(readStorage);
  // Proves that the dump has real content; an empty one would pass the token checks below without
  // showing anything.
  expect(stored).toContain('account_info_new');
  for (const token of tokens) expect(stored).not.toContain(token);
});
