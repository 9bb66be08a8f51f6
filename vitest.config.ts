import { defineConfig, mergeConfig } from 'vitest/config';
import viteConfig from './vite.config.ts';

const shared = {
  pool: 'threads' as const,
  // Test files share a worker, which is faster. `web/test/freshFile.ts` keeps them from disturbing
  // each other.
  isolate: false,
  // The time limit for preparations is long: some tests first start the local services in a thread,
  // which takes long on a busy machine.
  hookTimeout: 300_000,
  // The time limit for tests is long, since the first test of a file also loads its screens.
  testTimeout: 300_000,
  // As long as the other waits of tests (`web/test/timeouts.ts`).
  expect: { poll: { timeout: 45_000 } },
  // Repeat a failed test only in CI. If it passes the second time, it is reported as flaky and
  // doesn't fail the run.
  retry: process.env.CI ? 1 : 0,
  // Load libraries with global settings again for each test file: changes that one file makes to
  // the HTTP client, for example, must not affect the next.
  server: { deps: { inline: [/axios/, /react-native/, /@react-navigation/, /@gorhom/] } },
};

export default mergeConfig(
  viteConfig,
  defineConfig({
    resolve: { mainFields: ['module', 'main'] },
    test: {
      // On a busy machine, closing a worker takes longer than the default of ten seconds.
      teardownTimeout: 60_000,
      // Pages may get functions as parameters: the app never restores them from a saved state.
      onConsoleLog: (text) =>
        !text.startsWith('Non-serializable values were found in the navigation'),
      projects: [
        {
          extends: true,
          test: {
            ...shared,
            name: 'pure',
            environment: 'node',
            include: [
              'packages/{trade_lib,asset_lib,account_client}/src/**/*.test.ts',
              'services/**/*.test.ts',
              'scripts/**/*.test.ts',
            ],
            setupFiles: ['web/test/freshFile.ts'],
          },
        },
        {
          extends: true,
          test: {
            ...shared,
            name: 'screens',
            environment: 'jsdom',
            include: [
              'src/**/*.test.{ts,tsx}',
              'web/**/*.test.{ts,tsx}',
              'packages/{ui_base,trade_processors,quilmo_trade_ui}/src/**/*.test.{ts,tsx}',
            ],
            exclude: ['**/*.zone.test.ts'],
            setupFiles: ['web/test/setup.ts'],
          },
        },
        {
          extends: true,
          // Run these tests in processes, not in threads: only a whole process can change its time
          // zone.
          test: { ...shared, pool: 'forks', name: 'zones', include: ['src/**/*.zone.test.ts'] },
        },
      ],
    },
  }),
);
