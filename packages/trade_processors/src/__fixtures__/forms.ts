import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/**
 * Replaces the translation function. Returns a message's id and values instead of a text, so that
 * tests can check both.
 */
export const $st: Str = (id, values) => (values ? `${id} ${JSON.stringify(values)}` : id);

export const btcUsdt: ExchangeSymbol = {
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 5,
  precisionCost: 2,
  marketOrderEnable: true,
  limit: {
    amount: { min: 0.0001, max: 100 },
    cost: { min: 5, max: 1000000 },
    price: { min: 0.01, max: 1000000 },
  },
};
