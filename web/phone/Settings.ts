/*
 * Stores each setting as JSON text under a prefixed key, and tells watchers when one of their keys
 * is set, even to the same value.
 */
import type { SettingsStatic } from 'react-native';
import { readSaved, save } from '../native/savedValues';

const keyOf = (key: string) => `ios.${key}`;
const watchers = new Map<number, { keys: string[]; callback: () => void }>();
let count = 0;

/** Simulates the key-value settings of iOS. */
export const Settings: SettingsStatic = {
  get(key) {
    const text = readSaved(keyOf(key));
    return text === null ? undefined : JSON.parse(text);
  },
  set(settings) {
    for (const [key, value] of Object.entries(settings)) save(keyOf(key), JSON.stringify(value));
    // Runs after all values are saved, so a callback that reads several keys finds the new ones.
    for (const { keys, callback } of watchers.values()) {
      if (keys.some((key) => key in settings)) callback();
    }
  },
  watchKeys(keys, callback) {
    watchers.set(++count, { keys: [keys].flat(), callback });
    return count;
  },
  clearWatch(id) {
    watchers.delete(id);
  },
};
