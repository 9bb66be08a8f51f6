import axios from 'axios';
import { afterEach, vi } from 'vitest';

// Test files share one worker: every file starts with fresh singletons.
vi.resetModules();
localStorage.clear();
// A test that needs another phone sets constants here (`{ os: 'ios' }`) before it imports the app.
globalThis.kestrelvaneHost = undefined;

vi.mock('@react-native-async-storage/async-storage', () => import('./asyncStorage'));

// jsdom refuses answers of other origins, and a test's own server is one.
axios.defaults.adapter = 'http';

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

// Imported late, since the reset above gave this file its own copy of the library.
afterEach(async () => (await import('@testing-library/react')).cleanup());
