import type { ExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeSymbol, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';
import { percentOf } from '../markets/percentOf';

const UNKNOWN = '--';

/** What the head of the trading pages says of a pair's price. */
export function tickerTexts(
  ticker: Ticker | undefined,
  { precision }: Pick<ExchangeSymbol, 'precision'>,
  { exchangeRate, currency }: ExchangeRate,
  stn: Stn,
) {
  if (!ticker) return { price: UNKNOWN, change: UNKNOWN, isRising: undefined };
  const { latest, fiat, changePercent = 0 } = ticker;
  const money = fiat ? stn(SafeDecimal.mul(fiat, exchangeRate)) : '0';
  return {
    price: stn(latest, precision),
    change: `=${money}${currency} (${percentOf(changePercent)})`,
    isRising: changePercent >= 0,
  };
}
