import { afterAll, afterEach, beforeAll, vi } from 'vitest';
import './freshFile';
import { WAIT_TIMEOUT_MS } from './timeouts';

/** Set by Vitest. */
declare const jsdom: { readonly window: Window };
// Node 25 and newer have storages of their own, which hide those of jsdom. Node's `localStorage` is
// undefined unless Node is started with a file for it.
globalThis.localStorage = jsdom.window.localStorage;
globalThis.sessionStorage = jsdom.window.sessionStorage;
// Removes what the previous test file left on the page and in the browser's storage.
document.body.replaceChildren();
localStorage.clear();
sessionStorage.clear();
// Makes react-native-web listen to touches and clicks again: it does so only once for each page,
// but this test file has its own copy of the library.
Reflect.deleteProperty(window, '__reactResponderSystemActive');
// Ends the listeners of this file with it: its app must not answer the events of the next file.
const { addEventListener } = document;
const listeners: Parameters<typeof addEventListener>[] = [];
document.addEventListener = (...listener: (typeof listeners)[number]) => {
  listeners.push(listener);
  addEventListener.apply(document, listener);
};
afterAll(() => {
  document.addEventListener = addEventListener;
  for (const listener of listeners) document.removeEventListener(...listener);
});
// Removes the constants of the previous test file. A test that needs another phone sets them, for
// example to `{ os: 'ios' }`, before it imports the app.
globalThis.kestrelvaneHost = undefined;

vi.mock('@react-native-async-storage/async-storage', () => import('./asyncStorage'));
// Connects the page to the price service without a worker, as on a phone, because jsdom has no
// workers.
vi.mock(
  '../../packages/trade_processors/src/quotations/connectQuotations.web',
  () => import('../../packages/trade_processors/src/quotations/connectQuotations.ts'),
);

// These only have to exist, because jsdom has no layout.
document.elementsFromPoint ??= () => [];
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
};
window.matchMedia ??= (query: string) =>
  ({
    matches: false,
    media: query,
    onchange: null,
    addEventListener() {},
    removeEventListener() {},
    addListener() {},
    removeListener() {},
    dispatchEvent: () => false,
  }) as MediaQueryList;

// Simulates frames by timers, as react-native-worklets does in tests that load it. jsdom has a timer
// for all frames of a worker: `freshFile` would stop it, and later test files would wait in vain.
const FRAME_MS = 16;
Object.assign(globalThis, {
  requestAnimationFrame: (draw: FrameRequestCallback) =>
    setTimeout(() => draw(performance.now()), FRAME_MS),
  cancelAnimationFrame: (frame?: NodeJS.Timeout) => clearTimeout(frame),
});

// The testing library is imported late, because only now this test file has its own copies of the
// libraries.
const screens = () => import('@testing-library/react');
beforeAll(async () => (await screens()).configure({ asyncUtilTimeout: WAIT_TIMEOUT_MS }));
// Sends requests through Node, because jsdom blocks responses from other origins, such as a test's
// own server.
(await import('axios')).default.defaults.adapter = 'http';

afterEach(async () => {
  // Restores the clock before the screens close, because these may start timers then.
  vi.useRealTimers();
  (await screens()).cleanup();
  // Ends the progress of a request that the test has left open: it blocks all buttons.
  (await import('../overlay/progress')).hideProgress();
});
// Waits for screens that are still loading: their modules would reach the next test file without
// its mocks.
afterAll(() => vi.dynamicImportSettled());
