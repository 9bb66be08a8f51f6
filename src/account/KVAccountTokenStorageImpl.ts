import type {
  AccountToken,
  KVAccountTokenStorage,
  KVAccountTokenUsage,
  TokenPair,
} from '@kestrelvane/account_client';
import { isNumber, isRecord, isRecordWith, isText, memberOf } from '@kestrelvane/trade_lib';
import { Config } from '../device/Config';
import { ConfigKey } from '../device/storageKeys';
import { parseJson } from '../device/storedValue';
import { signedInUserId } from '../store/signedInUserId';
import { fetchTokensOf } from './separateClient';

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

/**
 * Deletes the tokens that the device has saved for a user. Another browser tab of the same user may
 * have renewed them, so they can differ from those of this tab.
 */
export async function deleteStoredTokens(userId: string | undefined): Promise<void> {
  const savedAccount = parseJson(await Config.getString(ConfigKey.ACCOUNT_INFO));
  if (memberOf(savedAccount, 'userId') === userId) Config.setString(ConfigKey.ACCOUNT_TOKEN, '');
}

/**
 * Saves the tokens in the settings store, which encrypts them. All tabs of a browser share that
 * store: after a sign-in in another tab, this one neither replaces nor deletes the saved tokens.
 */
export class KVAccountTokenStorageImpl implements KVAccountTokenStorage {
  constructor(private readonly tokens: StoredTokens) {}

  setToken(use: KVAccountTokenUsage, token: AccountToken | null): void {
    const { refresh } = this.tokens;
    this.tokens[use] = token;
    const isNewSignIn = use === 'refresh' && token && !refresh;
    if (isNewSignIn) this.save();
    else this.saveOver(refresh);
  }

  getToken(use: KVAccountTokenUsage): AccountToken | null {
    return this.tokens[use];
  }

  async fetchRenewal({ token }: AccountToken): Promise<TokenPair | undefined> {
    const { refresh } = await readStoredTokens();
    // Another user may have signed in in the other tab: only the service knows whose tokens these are.
    return refresh && refresh.token !== token
      ? fetchTokensOf(signedInUserId(), refresh)
      : undefined;
  }

  private save(): void {
    Config.setString(ConfigKey.ACCOUNT_TOKEN, JSON.stringify(this.tokens));
  }

  /** Saves the tokens if the saved ones belong to the sign-in with this refresh token. */
  private async saveOver(refresh: AccountToken | null): Promise<void> {
    const saved = await readStoredTokens();
    if (saved.refresh?.token === refresh?.token) this.save();
  }
}
