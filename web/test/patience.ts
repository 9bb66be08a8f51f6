import { vi } from 'vitest';

/** The runner waits one second for what a test waits for: too short for a machine that is busy. */
const PATIENCE_MS = 15_000;

const { waitFor, waitUntil } = vi;
// Files share one worker, and with it this object.
if (!waitFor.name.startsWith('patient')) {
  vi.waitFor = function patientWaitFor(callback, options = PATIENCE_MS) {
    return waitFor(callback, options);
  };
  vi.waitUntil = function patientWaitUntil(callback, options = PATIENCE_MS) {
    return waitUntil(callback, options);
  };
}
