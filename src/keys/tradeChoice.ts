import {
  checkMarketSupportFutureTrade,
  checkMarketSupportSpotTrade,
  type ExchangeSymbol,
  isRecord,
} from '@kestrelvane/trade_lib';
import { textOrUndefined } from '../device/storedValue';
import type { KeyInfo, TradeSelectedInfo } from '../store/AppStoreState';

/**
 * What the user wants to trade: a key, its spot or futures market, and a pair. The app chooses what
 * is missing.
 */
export interface TradeChoice {
  keyId?: string;
  isFuture?: boolean;
  base?: string;
  quote?: string;
  /**
   * Whether another pair of the same coin will do if the exchange doesn't list this one. Otherwise
   * a Bitcoin pair is chosen then.
   */
  anyQuote?: boolean;
}

export const toChoice = (selected: TradeSelectedInfo | undefined): TradeChoice =>
  selected
    ? {
        keyId: selected.keyInfo.key_id,
        isFuture: selected.isFuture,
        base: selected.symbol.base,
        quote: selected.symbol.quote,
      }
    : {};

export const parseChoice = (stored: unknown): TradeChoice =>
  isRecord(stored)
    ? {
        keyId: textOrUndefined(stored.keyId),
        isFuture: stored.isFuture === true,
        base: textOrUndefined(stored.base),
        quote: textOrUndefined(stored.quote),
      }
    : {};

/** Whether to trade futures: the user's choice, or the exchange's only market. */
export function chooseIsFuture(exchange: string, wantsFuture = false): boolean {
  return wantsFuture
    ? checkMarketSupportFutureTrade(exchange)
    : !checkMarketSupportSpotTrade(exchange);
}

export const chooseKey = (keys: readonly KeyInfo[], keyId?: string): KeyInfo | undefined =>
  keys.find(({ key_id }) => key_id === keyId) ?? keys[0];

/**
 * The chosen pair if the exchange lists it, or else BTC/USDT, another BTC pair or the first pair.
 * With `anyQuote`, prefers the coin's other pairs to those of BTC.
 */
export function chooseSymbol(
  symbols: readonly ExchangeSymbol[],
  { base, quote, anyQuote }: TradeChoice,
  isFuture: boolean,
): ExchangeSymbol | undefined {
  const find = (wantedBase: string, wantedQuote: string) =>
    symbols.find((symbol) => symbol.base === wantedBase && symbol.quote === wantedQuote);
  const findPairOf = (coin: string) =>
    find(coin, 'USDT') ?? symbols.find((symbol) => symbol.base === coin);
  return (
    (base && quote ? find(base, quote) : undefined) ??
    (base && anyQuote ? findPairOf(base) : undefined) ??
    findPairOf(isFuture ? 'BTC.SWAP' : 'BTC') ??
    symbols[0]
  );
}
