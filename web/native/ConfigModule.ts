import type { ConfigModule as SettingsStore } from 'react-native';
import { openStorage } from '../../src/device/openStorage';
import { createEncryptedSecret, createMemorySecret } from './secrets';

/**
 * The settings are in IndexedDB, because the trade library stores whole price lists here, which are
 * too large for localStorage. The app's local storage is another database, so equal keys don't
 * collide.
 */
const settings = openStorage('kestrelvane-settings');

const TOKEN_KEY = 'account_token';

const canEncrypt = globalThis.crypto?.subtle !== undefined && 'indexedDB' in globalThis;
const token = canEncrypt ? createEncryptedSecret(`settings.${TOKEN_KEY}`) : createMemorySecret();

const read = (key: string) => (key === TOKEN_KEY ? token.read() : settings.getItem(key));

const write = (key: string, text: string) =>
  key === TOKEN_KEY ? token.write(text) : settings.setItem(key, text);

export const ConfigModule: SettingsStore = {
  getString: async (key, fallback) => (await read(key)) ?? fallback,
  setString: write,
  async getBoolean(key, fallback) {
    const text = await read(key);
    return text === null ? fallback : text === 'true';
  },
  setBoolean: (key, flag) => write(key, String(flag)),
};
