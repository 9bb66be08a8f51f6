/*
 * Builds keys, pairs and selections for tests from short texts.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { KeyInfo, TradeSelectedInfo } from '../../store/AppStoreState';

/** Creates the record of a pair from a text such as "BTC/USDT". */
export function listedPair(symbol: string): ExchangeSymbol {
  // "BTC.SWAP/USDT" gives the base "BTC.SWAP", shown as "BTC", and is no spot pair. A text without
  // a slash gets an empty quote.
  const [base = '', quote = ''] = symbol.split('/');
  const isSpot = !base.endsWith('.SWAP');
  return {
    symbol,
    base,
    quote,
    baseDisplay: base.replace('.SWAP', ''),
    isLeverage: false,
    isSpot,
    precision: 2,
    amount: 4,
    marketOrderEnable: true,
  };
}

/**
 * The id depends on the exchange alone, so two keys of one exchange count as the same key.
 */
export const keyOf = (exchange: string, alias = ''): KeyInfo => ({
  exchange,
  key_id: `key-${exchange}`,
  alias,
  exchangeIndex: 1,
  isExpired: false,
});

export const selectionOf = (exchange: string, symbol = 'BTC/USDT'): TradeSelectedInfo => {
  const pair = listedPair(symbol);
  return { keyInfo: keyOf(exchange), isFuture: !pair.isSpot, symbol: pair };
};
