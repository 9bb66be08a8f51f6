import type {
  AccountToken,
  KVAccountTokenStorage,
  KVAccountTokenUsage,
} from '@kestrelvane/account_client';
import { isNumber, isRecord, isRecordWith, isText } from '@kestrelvane/trade_lib';
import { Config } from '../device/Config';
import { ConfigKey } from '../device/storageKeys';
import { parseJson } from '../device/storedValue';

interface StoredTokens {
  access: AccountToken | null;
  refresh: AccountToken | null;
}

const isToken = isRecordWith<AccountToken>({ token: isText, expireAt: isNumber });

/** The account tokens that the device has saved; null for a token that is missing or damaged. */
export async function readStoredTokens(): Promise<StoredTokens> {
  const stored = parseJson(await Config.getString(ConfigKey.ACCOUNT_TOKEN));
  const { access, refresh }: Record<string, unknown> = isRecord(stored) ? stored : {};
  return { access: isToken(access) ? access : null, refresh: isToken(refresh) ? refresh : null };
}

/** Saves the tokens in the settings store, which encrypts them. */
export class KVAccountTokenStorageImpl implements KVAccountTokenStorage {
  constructor(private readonly tokens: StoredTokens) {}

  setToken(use: KVAccountTokenUsage, token: AccountToken | null): void {
    this.tokens[use] = token;
    if (use === 'access' && token) this.saveOwnSignIn();
    else this.save();
  }

  getToken(use: KVAccountTokenUsage): AccountToken | null {
    return this.tokens[use];
  }

  private save(): void {
    Config.setString(ConfigKey.ACCOUNT_TOKEN, JSON.stringify(this.tokens));
  }

  /**
   * Saves a new access token, unless another browser tab has saved another sign-in: the next start
   * would otherwise sign in the former user again.
   */
  private async saveOwnSignIn(): Promise<void> {
    const { refresh } = await readStoredTokens();
    if (refresh?.token === this.tokens.refresh?.token) this.save();
  }
}
