import { afterAll, afterEach, vi } from 'vitest';
import './timeouts';

// All test files of a worker share its modules, clock and timers. Each file starts with its own
// copies of the modules and the real clock, and stops its timers at the end: otherwise a request
// that is repeated until it succeeds would go on and disturb the files that follow.
vi.resetModules();
vi.useRealTimers();

// Each test ends with the real clock, also when it fails: the next tests would wait for mocked timers
// until they time out.
afterEach(() => {
  vi.useRealTimers();
});

type Timer = ReturnType<typeof setTimeout>;

const { setTimeout: startTimeout, setInterval: startInterval } = globalThis;
const timers = new Set<Timer>();

function track<Start extends typeof setTimeout | typeof setInterval>(start: Start): Start {
  return Object.assign((...args: Parameters<typeof setTimeout>) => {
    const timer = start(...args);
    timers.add(timer);
    return timer;
  }, start);
}

globalThis.setTimeout = track(startTimeout);
globalThis.setInterval = track(startInterval);

afterAll(() => {
  vi.useRealTimers();
  // Otherwise a console that one file has silenced would also hide the errors of the next, and a
  // replaced `fetch` would answer its requests.
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  globalThis.setTimeout = startTimeout;
  globalThis.setInterval = startInterval;
  for (const timer of timers) clearTimeout(timer);
});
