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
    // Repeat a failed test once: on a busy machine, now and then one fails by itself. If it passes
    // the second time, `npm test` names it at the end. A test whose steps are logged runs only once.
    retry: process.env.DEBUG ? 0 : 1,
  },
});
