import { findProgram } from './findProgram.js';

/**
 * Returns the full path of Chromium, or undefined when it isn't on PATH: the driver then starts the
 * one that `installChromium` has downloaded. Prefers the headless shell: it has no window and so
 * needs a third less processor time.
 */
export const findChromium = () =>
  findProgram(
    'chromium-headless-shell',
    'chromium',
    'chromium-browser',
    'google-chrome',
    'google-chrome-stable',
  );

/**
 * Flags that stop Chromium from loading and updating things by itself, which would disturb tests.
 */
export const chromiumFlags = [
  '--disable-gpu',
  '--disable-background-networking',
  '--disable-sync',
  '--disable-component-update',
  '--disable-quic',
  '--no-first-run',
];
