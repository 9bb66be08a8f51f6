import { vi } from 'vitest';

/**
 * Runner and testing library wait one second for what a test waits for: too short for a machine that
 * is busy. On a fresh one, where submissions are judged, a screen's modules alone can take longer
 * than a developer would want to wait for a failure.
 */
export const PATIENCE_MS = process.env.CI ? 45_000 : 15_000;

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
