/**
 * Small values that a phone's native part would store: device id, settings, encrypted account
 * tokens. They are in `localStorage`, because it can be read synchronously, as the constants need,
 * and because its writes survive when the page closes right afterwards.
 *
 * Some browsers are set to store nothing. Then every start of the app is like the first one.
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
    // Ignores the error of browsers that are set to store nothing.
  }
}
