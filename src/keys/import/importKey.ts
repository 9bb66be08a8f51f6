import {
  acquireKeyResolver,
  checkMarketSupportSpotTrade,
  ExchangeID,
  isRefusal,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import type { KeyInfo } from '../../store/AppStoreState';
import type { KeyTexts } from '../form/keyTexts';
import { fetchVaultKeys, markBalanceRefused, syncKeyInfoListFromServer } from '../keyInfoList';
import { isKeyRefusal } from '../refusedBalance';
import type { TradeChoice } from '../tradeChoice';
import { updateTradeSelectedInfo } from '../tradeSelection';
import { withTimeout } from '../withTimeout';

/**
 * How long to wait until a refused key is deleted. Short, because this is only a clean-up, and the
 * user has to wait for it.
 */
const CLEAN_UP_TIMEOUT_MS = 6000;

/**
 * Uploads an API key to the operator's vault. Retries after a lost answer, which is safe: the vault
 * stores the same key only once.
 */
const upload = (texts: KeyTexts) =>
  requestWithRetry(
    () =>
      withTimeout(() =>
        acquireKeyResolver().uploadApiKeyInfo({ ...texts, cloudKeyId: '', swapCloudKeyId: '' }),
      ),
    { name: 'upload key', maxRetryCount: 1, retryIf: (error) => !isRefusal(error) },
  );

/** Reads the key's balance, to find out whether the exchange accepts the key. */
function readBalance(exchange: string, keyId: string): Observable<unknown> {
  const { api } = ExchangeDataProvider.getExchangeDataProviderNew(exchange, keyId);
  return exchange === ExchangeID.BITGET
    ? api.fetchFutureSymbolBalance('BTC.SWAP/USDT')
    : api.fetchFullBalanceObservable();
}

const removeFromVault = (keyId: string) =>
  requestWithRetry(
    () =>
      withTimeout(() => acquireKeyResolver().deleteKeyFromCloud(keyId), CLEAN_UP_TIMEOUT_MS).pipe(
        map((isDeleted) => {
          if (!isDeleted) throw new Error('the key is still in the vault');
        }),
      ),
    { name: 'take back key', maxRetryCount: 3 },
  );

/**
 * Uses a newly imported key, for example by selecting it for trading. `keyInfos` are all keys of
 * the user, with the new one.
 */
export type NewKeyHandler = (keyInfos: readonly KeyInfo[], newKey: TradeChoice) => unknown;

/**
 * Creates the import function of a page for keys. An import uploads the key to the operator's
 * vault, checks it by reading its balance, and selects it for trading unless `onNewKey` does
 * something else. A key that fails a step is deleted from the vault again.
 */
export function createKeyImport(onNewKey: NewKeyHandler = updateTradeSelectedInfo) {
  /**
   * Keys that were in the vault before the first try, or were imported since: bots may run with
   * them, so a failed import must not delete them. Later tries keep this list: a failed key that an
   * earlier try could not delete doesn't belong to it.
   */
  let formerKeyIds: Set<string> | undefined;

  return async (texts: KeyTexts, userId: string): Promise<string> => {
    const { market } = texts;
    if (!formerKeyIds) {
      const vaultKeys = await firstValueFrom(withTimeout(fetchVaultKeys));
      formerKeyIds = new Set(vaultKeys.map(({ key_id }) => key_id));
    }
    const { result, keyId } = await firstValueFrom(upload(texts));
    if (!result) throw new Error('upload unknown error');
    const isFormerKey = formerKeyIds.has(keyId);
    const markKey = (isRefused: boolean) =>
      markBalanceRefused(userId, keyId, isRefused).catch(() => {});
    try {
      await firstValueFrom(withTimeout(() => readBalance(market, keyId))).catch(async (error) => {
        // The vault may have replaced the key's working secret with the refused one.
        if (isFormerKey && isKeyRefusal(error)) await markKey(true);
        throw error;
      });
      await markKey(false);
      const keyInfos = await firstValueFrom(withTimeout(() => syncKeyInfoListFromServer(userId)));
      await onNewKey(keyInfos, { keyId, isFuture: !checkMarketSupportSpotTrade(market) });
    } catch (error) {
      if (!isFormerKey) await firstValueFrom(removeFromVault(keyId)).catch(() => {});
      throw error;
    }
    formerKeyIds.add(keyId);
    return keyId;
  };
}
