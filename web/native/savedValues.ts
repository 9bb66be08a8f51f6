/**
 * The phone's own small memory: device id, switches, sealed account tokens. The browser's text
 * storage is read at once, as the constants need it, and writes survive a page that closes right
 * after.
 *
 * A browser may be set to keep nothing. Then the app runs as on its first day, every day.
 */
const PREFIX = 'kestrelvane.';

export function readSaved(key: string): string | null {
  try {
    return localStorage.getItem(PREFIX + key);
  } catch {
    return null;
  }
}

export function save(key: string, text: string | null): void {
  try {
    if (text === null) localStorage.removeItem(PREFIX + key);
    else localStorage.setItem(PREFIX + key, text);
  } catch {
    // See above.
  }
}
