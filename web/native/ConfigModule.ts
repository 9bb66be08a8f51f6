import type { ConfigModule as SettingsStore } from 'react-native';
import { keep, readKept } from './keptValues';
import { createMemorySecret, createSealedSecret } from './secrets';

const TOKEN_KEY = 'account_token';

const canSeal = globalThis.crypto?.subtle !== undefined && 'indexedDB' in globalThis;
const token = canSeal ? createSealedSecret(`settings.${TOKEN_KEY}`) : createMemorySecret();

const read = async (key: string) =>
  key === TOKEN_KEY ? token.read() : readKept(`settings.${key}`);

async function write(key: string, text: string): Promise<void> {
  if (key === TOKEN_KEY) await token.write(text);
  else keep(`settings.${key}`, text);
}

export const ConfigModule: SettingsStore = {
  getString: async (key, fallback) => (await read(key)) ?? fallback,
  setString: write,
  async getBoolean(key, fallback) {
    const text = await read(key);
    return text === null ? fallback : text === 'true';
  },
  setBoolean: (key, flag) => write(key, String(flag)),
};
