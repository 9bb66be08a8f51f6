import {
  checkMarketSupportFutureTrade,
  checkMarketSupportSpotTrade,
  type ExchangeSymbol,
  isRecord,
} from '@kestrelvane/trade_lib';
import type { KeyInfo } from '../store/keyInfoSlice';
import type { TradeSelectedInfo } from '../store/tradeSelectedSlice';

/** A selection as it is stored and asked for; whatever it leaves open is chosen for the user. */
export interface TradeChoice {
  keyId?: string;
  isFuture?: boolean;
  base?: string;
  quote?: string;
}

export const choiceOf = (selected: TradeSelectedInfo | undefined): TradeChoice =>
  selected
    ? {
        keyId: selected.keyInfo.key_id,
        isFuture: selected.isFuture,
        base: selected.symbol.base,
        quote: selected.symbol.quote,
      }
    : {};

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

export const parseChoice = (stored: unknown): TradeChoice =>
  isRecord(stored)
    ? {
        keyId: textOf(stored.keyId),
        isFuture: stored.isFuture === true,
        base: textOf(stored.base),
        quote: textOf(stored.quote),
      }
    : {};

/** The user's wish, as far as the exchange offers that market. */
export function chooseIsFuture(exchange: string, wantsFuture = false): boolean {
  return wantsFuture
    ? checkMarketSupportFutureTrade(exchange)
    : !checkMarketSupportSpotTrade(exchange);
}

export const chooseKey = (keys: readonly KeyInfo[], keyId?: string): KeyInfo | undefined =>
  keys.find(({ key_id }) => key_id === keyId) ?? keys[0];

/** The pair of the choice, or else the best known one that the exchange lists. */
export function chooseSymbol(
  symbols: readonly ExchangeSymbol[],
  { base, quote }: TradeChoice,
  isFuture: boolean,
): ExchangeSymbol | undefined {
  const find = (wantedBase: string, wantedQuote: string) =>
    symbols.find((symbol) => symbol.base === wantedBase && symbol.quote === wantedQuote);
  const bitcoin = isFuture ? 'BTC.SWAP' : 'BTC';
  return (
    (base && quote ? find(base, quote) : undefined) ??
    find(bitcoin, 'USDT') ??
    symbols.find((symbol) => symbol.base === bitcoin) ??
    symbols[0]
  );
}
