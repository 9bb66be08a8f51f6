import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The shell draws no window around the page, and so needs a third less of the processor. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** The full path of a Chromium on this machine, or undefined. */
export function findChromium() {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      const path = join(folder, name);
      try {
        accessSync(path, constants.X_OK);
        return path;
      } catch {
        // not here
      }
    }
  }
  return undefined;
}

/** What Chromium needs to stay quiet and quick under a test. */
export const chromiumFlags = [
  '--disable-gpu',
  '--disable-background-networking',
  '--disable-sync',
  '--disable-component-update',
  '--disable-quic',
  '--no-first-run',
];
