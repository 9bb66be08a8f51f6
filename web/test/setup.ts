import { afterAll, afterEach, beforeAll, vi } from 'vitest';
import './freshFile';
import { WAIT_TIMEOUT_MS } from './timeouts';

// Nothing stays on the page or in the browser from the file before.
document.body.replaceChildren();
localStorage.clear();
// The toolkit hears touches and clicks only once a page; this file has its own copy of it.
Reflect.deleteProperty(window, '__reactResponderSystemActive');
// A test that needs another phone sets constants here (`{ os: 'ios' }`) before it imports the app.
globalThis.kestrelvaneHost = undefined;

vi.mock('@react-native-async-storage/async-storage', () => import('./asyncStorage'));
// jsdom has no workers: the page hears the service itself, as a phone does.
vi.mock(
  '../../packages/trade_processors/src/quotations/connectQuotations.web',
  () => import('../../packages/trade_processors/src/quotations/connectQuotations.ts'),
);

// jsdom has no layout: these two only have to exist.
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

// Imported late, since only now this file has its own copies of the libraries.
const screens = () => import('@testing-library/react');
beforeAll(async () => (await screens()).configure({ asyncUtilTimeout: WAIT_TIMEOUT_MS }));
// jsdom refuses answers of other origins, and a test's own server is one.
(await import('axios')).default.defaults.adapter = 'http';

afterEach(async () => (await screens()).cleanup());
// A screen that is still loading would bring its modules into the next file, past its mocks.
afterAll(() => vi.dynamicImportSettled());
