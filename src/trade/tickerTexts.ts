/*
 * Turns a ticker into the texts and the rising flag that a view shows for it, with '--' for both
 * texts while there is no ticker.
 */
import { type ExchangeRate, worthAndChange } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';

const UNKNOWN = '--';

export function tickerTexts(
  ticker: Ticker | undefined,
  { precision }: Pick<ExchangeSymbol, 'precision'>,
  rate: ExchangeRate,
  stn: Stn,
) {
  if (!ticker) return { price: UNKNOWN, change: UNKNOWN, isRising: undefined };
  // An undefined change counts as 0, and 0 counts as rising.
  const { latest, changePercent = 0 } = ticker;
  return {
    price: stn(latest, precision),
    change: worthAndChange(ticker, rate, stn),
    isRising: changePercent >= 0,
  };
}
