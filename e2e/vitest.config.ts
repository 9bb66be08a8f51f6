import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';
import { STEP_TIMEOUT_MS } from './stepTimeout.ts';

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  test: {
    include: ['e2e/*.test.ts'],
    globalSetup: 'e2e/builtApp.ts',
    environment: 'node',
    // The time limits are long: a machine whose cores are all busy needs a minute for a screen that
    // a phone shows at once.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: STEP_TIMEOUT_MS } },
    // Run as many test files at the same time as the machine has cores.
    maxWorkers: '100%',
    // Test files that share a worker load the services and the browser's driver only once.
    isolate: false,
    // Repeat a failed test only in CI. If it passes the second time, it is reported as flaky and
    // doesn't fail the run. Developers see every failure.
    retry: process.env.CI ? 1 : 0,
  },
});
