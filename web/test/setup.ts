import { afterAll, afterEach, beforeAll, vi } from 'vitest';
import './freshFile';
import { WAIT_TIMEOUT_MS } from './timeouts';

// Remove what the previous test file left on the page and in the browser's storage.
document.body.replaceChildren();
localStorage.clear();
// react-native-web listens to touches and clicks only once for each page, but this file has its own
// copy of the library.
Reflect.deleteProperty(window, '__reactResponderSystemActive');
// A test that needs another phone sets constants here (`{ os: 'ios' }`) before it imports the app.
globalThis.kestrelvaneHost = undefined;

vi.mock('@react-native-async-storage/async-storage', () => import('./asyncStorage'));
// jsdom has no workers: the page connects to the service itself, as on a phone.
vi.mock(
  '../../packages/trade_processors/src/quotations/connectQuotations.web',
  () => import('../../packages/trade_processors/src/quotations/connectQuotations.ts'),
);

// jsdom has no layout, so these two functions only have to exist.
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

// Imported late, because only now this file has its own copies of the libraries.
const screens = () => import('@testing-library/react');
beforeAll(async () => (await screens()).configure({ asyncUtilTimeout: WAIT_TIMEOUT_MS }));
// jsdom blocks responses from other origins, such as a test's own server.
(await import('axios')).default.defaults.adapter = 'http';

afterEach(async () => (await screens()).cleanup());
// Wait for screens that are still loading: their modules would reach the next file without its
// mocks.
afterAll(() => vi.dynamicImportSettled());
