import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  test: {
    include: ['e2e/**/*.test.ts'],
    globalSetup: 'e2e/builtApp.ts',
    environment: 'node',
    // A machine whose cores are all busy needs a minute for a screen that a phone shows at once.
    testTimeout: 300_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 90_000 } },
    // Each file starts its own browser and services: more files at once only slow each other down.
    maxWorkers: 6,
    // Developers see every failure. In CI, a test that passes the second time is reported as flaky,
    // but doesn't fail the run.
    retry: process.env.CI ? 1 : 0,
  },
});
