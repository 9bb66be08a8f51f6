import { defineConfig, mergeConfig } from 'vitest/config';
import viteConfig from './vite.config.ts';

const shared = {
  pool: 'threads' as const,
  // Files share a worker for speed. `web/test/freshFile.ts` separates them.
  isolate: false,
  // Tests beside the local services load them first, each in a thread; a busy machine takes long.
  hookTimeout: 120_000,
  // The first test of a file also loads its screens.
  testTimeout: 120_000,
  // As with the browser tests: where a submission is judged, a failure that doesn't repeat is told
  // in the list, but decides nothing.
  retry: process.env.CI ? 1 : 0,
  // A library with settings of its own is loaded for each file again: what one file makes of the HTTP
  // client must not reach the next.
  server: { deps: { inline: [/axios/, /react-native/, /@react-navigation/, /@gorhom/] } },
};

export default mergeConfig(
  viteConfig,
  defineConfig({
    resolve: { mainFields: ['module', 'main'] },
    test: {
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
          // Only a process of its own can change its time zone.
          test: { ...shared, pool: 'forks', name: 'zones', include: ['src/**/*.zone.test.ts'] },
        },
      ],
    },
  }),
);
