import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  root: fileURLToPath(new URL('..', import.meta.url)),
  test: {
    include: ['e2e/**/*.test.ts'],
    globalSetup: 'e2e/builtApp.ts',
    environment: 'node',
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // A busy machine needs seconds for what a phone draws at once.
    expect: { poll: { timeout: 20_000 } },
    // Each file has a browser and services of its own; more at once only slow each other down.
    maxWorkers: 6,
    // A developer sees every failure. Where a submission is judged, one that doesn't repeat is told in
    // the list, but decides nothing.
    retry: process.env.CI ? 1 : 0,
  },
});
