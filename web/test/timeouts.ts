import { vi } from 'vitest';

/**
 * How long a test waits for something to appear. The test runner and the testing library give up
 * after one second, in which a busy machine hasn't even loaded the modules of a screen.
 */
export const WAIT_TIMEOUT_MS = 45_000;

const { waitFor, waitUntil } = vi;

type WaitOptions = Parameters<typeof waitFor>[1];

const withLongTimeout = (options: WaitOptions = {}): WaitOptions =>
  typeof options === 'number' ? options : { timeout: WAIT_TIMEOUT_MS, ...options };

// Wraps the functions of `vi` only once, because all test files of a worker share this object.
if (!waitFor.name.endsWith('Longer')) {
  vi.waitFor = function waitForLonger(callback, options) {
    return waitFor(callback, withLongTimeout(options));
  };
  vi.waitUntil = function waitUntilLonger(callback, options) {
    return waitUntil(callback, withLongTimeout(options));
  };
}
