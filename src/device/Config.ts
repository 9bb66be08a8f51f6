import { NativeModules } from 'react-native';
import { LocalStorage } from './LocalStorage';
import { ConfigKey } from './storageKeys';

const { ConfigModule } = NativeModules;

/**
 * Copies a setting to local storage, although this app never reads the copies. Leaves out the
 * account tokens: local storage isn't encrypted, and the tokens give access to the account.
 */
function copyToLocalStorage(key: string, text: string): void {
  if (key !== ConfigKey.ACCOUNT_TOKEN) LocalStorage.set(key, text);
}

/**
 * The native settings store. Its functions never throw: a failed read gives the fallback, and a
 * failed write is ignored.
 */
export const Config = {
  async getString(key: string, fallback = ''): Promise<string> {
    try {
      return await ConfigModule.getString(key, fallback);
    } catch {
      return fallback;
    }
  },

  async setString(key: string, text: string): Promise<void> {
    copyToLocalStorage(key, text);
    try {
      await ConfigModule.setString(key, text);
    } catch {}
  },

  async getBoolean(key: string, fallback = false): Promise<boolean> {
    try {
      return await ConfigModule.getBoolean(key, fallback);
    } catch {
      return fallback;
    }
  },

  async setBoolean(key: string, flag: boolean): Promise<void> {
    copyToLocalStorage(key, String(flag));
    try {
      await ConfigModule.setBoolean(key, flag);
    } catch {}
  },
};
