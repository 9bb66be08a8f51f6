import { NativeModules } from 'react-native';
import { LocalStorage } from './LocalStorage';
import { ConfigKey } from './storageKeys';

const { ConfigModule } = NativeModules;

/** Local storage is readable on the device, and the account tokens open the account. */
function mirror(key: string, text: string): void {
  if (key !== ConfigKey.ACCOUNT_TOKEN) LocalStorage.set(key, text);
}

/** The native settings store. No operation fails: reads answer the fallback, writes are dropped. */
export const Config = {
  async getString(key: string, fallback = ''): Promise<string> {
    try {
      return await ConfigModule.getString(key, fallback);
    } catch {
      return fallback;
    }
  },

  async setString(key: string, text: string): Promise<void> {
    mirror(key, text);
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
    mirror(key, String(flag));
    try {
      await ConfigModule.setBoolean(key, flag);
    } catch {}
  },
};
