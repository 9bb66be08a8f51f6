import { afterEach, vi } from 'vitest';

// Test files share one worker: every file starts with fresh singletons.
vi.resetModules();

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
