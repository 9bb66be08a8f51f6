/**
 * Reads a record that this browser window has saved for itself, and keeps when it reloads. Phones
 * show the app in one window, and so need only `LocalStorage`.
 */
export const readWindowValue = (_key: string): unknown => undefined;

export function saveWindowValue(_key: string, _record: object): void {}
