import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/**
 * The names that Chromium's program can have, the preferred one first. The headless shell has no
 * window and so needs a third less processor time.
 */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** Returns the full path of Chromium, or undefined when it isn't installed. */
export function findChromium() {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      const path = join(folder, name);
      try {
        accessSync(path, constants.X_OK);
        return path;
      } catch {
        // Try the next name or folder: the program isn't here.
      }
    }
  }
  return undefined;
}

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
