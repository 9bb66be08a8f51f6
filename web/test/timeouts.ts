import { vi } from 'vitest';

/**
 * How long a test waits for something to appear. The test runner and the testing library give up
 * after one second, in which a busy machine hasn't even loaded the modules of a screen.
 */
export const WAIT_TIMEOUT_MS = 45_000;

const { waitFor, waitUntil } = vi;
// Wraps the functions of `vi` only once, because all test files of a worker share this object.
if (!waitFor.name.endsWith('Longer')) {
  vi.waitFor = function waitForLonger(callback, options = WAIT_TIMEOUT_MS) {
    return waitFor(callback, options);
  };
  vi.waitUntil = function waitUntilLonger(callback, options = WAIT_TIMEOUT_MS) {
    return waitUntil(callback, options);
  };
}
