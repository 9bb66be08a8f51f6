import {
  acquireKeyResolver,
  checkMarketSupportSpotTrade,
  ExchangeID,
  isRefusal,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import type { KeyInfo } from '../../store/keyInfoSlice';
import type { KeyTexts } from '../form/keyTexts';
import { fetchVaultKeys, syncKeyInfoListFromServer } from '../keyInfoList';
import type { TradeChoice } from '../tradeChoice';
import { updateTradeSelectedInfo } from '../tradeSelection';
import { withTimeout } from '../withTimeout';

/** The page is covered while the user waits, so what is only tidying up gets less time. */
const SHORT_TIMEOUT_MS = 6000;

/** The same key always gets the same id: to send it again after a lost answer makes no second one. */
const upload = (texts: KeyTexts) =>
  requestWithRetry(
    () =>
      withTimeout(() =>
        acquireKeyResolver().uploadApiKeyInfo({ ...texts, cloudKeyId: '', swapCloudKeyId: '' }),
      ),
    { name: 'upload key', maxRetryCount: 1, retryIf: (error) => !isRefusal(error) },
  );

/** Whether the exchange accepts a key shows only when it is used. */
function readBalance(exchange: string, keyId: string): Observable<unknown> {
  const { api } = ExchangeDataProvider.getExchangeDataProviderNew(exchange, keyId);
  return exchange === ExchangeID.BITGET
    ? api.fetchFutureSymbolBalance('BTC.SWAP/USDT')
    : api.fetchFullBalanceObservable();
}

const takeBack = (keyId: string) =>
  requestWithRetry(
    () =>
      withTimeout(() => acquireKeyResolver().deleteKeyFromCloud(keyId), SHORT_TIMEOUT_MS).pipe(
        map((isGone) => {
          if (!isGone) throw new Error('the key is still in the vault');
        }),
      ),
    { name: 'take back key', maxRetryCount: 3 },
  );

/** What a new key is for. It gets the user's keys as they stand now. */
export type NewKeyHandler = (keyInfos: readonly KeyInfo[], newKey: TradeChoice) => unknown;

/**
 * The import of a new key, for one visit to a key page: into the vault, proved by its balance, and
 * selected for trading, if it is for nothing else. A key that fails on the way is taken out of the
 * vault again.
 */
export function createKeyImport(onNewKey: NewKeyHandler = updateTradeSelectedInfo) {
  /**
   * Bots may run with a key that the vault held before, on this device or another one: that key
   * stays. A later try must not take for such a key what an earlier one could not take back.
   */
  let heldBefore: ReadonlySet<string> | undefined;

  return async (texts: KeyTexts, userId: string): Promise<string> => {
    const { market } = texts;
    if (!heldBefore) {
      const held = await firstValueFrom(withTimeout(fetchVaultKeys));
      heldBefore = new Set(held.map(({ key_id }) => key_id));
    }
    const { result, keyId } = await firstValueFrom(upload(texts));
    if (!result) throw new Error('upload unknown error');
    try {
      await firstValueFrom(withTimeout(() => readBalance(market, keyId)));
      const keyInfos = await firstValueFrom(withTimeout(() => syncKeyInfoListFromServer(userId)));
      await onNewKey(keyInfos, { keyId, isFuture: !checkMarketSupportSpotTrade(market) });
    } catch (error) {
      if (!heldBefore.has(keyId)) await firstValueFrom(takeBack(keyId)).catch(() => {});
      throw error;
    }
    return keyId;
  };
}
