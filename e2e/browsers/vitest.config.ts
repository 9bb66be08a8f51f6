import { defineConfig } from 'vitest/config';
import e2e from '../vitest.config.ts';

/** The settings of the tests in Chromium, for the test in Firefox and WebKit. */
export default defineConfig({
  ...e2e,
  test: {
    ...e2e.test,
    include: ['e2e/browsers/*.test.ts'],
    globalSetup: [],
    // A build of its own, since the tests in Chromium may run at the same time.
    env: { APP_BUILD: 'browsers' },
  },
});
