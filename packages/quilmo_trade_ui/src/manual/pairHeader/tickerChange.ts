import { formatPercent, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';
import type { ExchangeRate } from '../../kit/host/ProvidedStoreState';

/** The pair's price in the user's currency and its change in 24 hours: "=94000EUR (+1.23%)". */
export const worthAndChange = (
  { fiat, changePercent = 0 }: Pick<Ticker, 'fiat' | 'changePercent'>,
  { exchangeRate, currency }: ExchangeRate,
  stn: Stn,
): string => {
  const worth = fiat ? stn(SafeDecimal.mul(fiat, exchangeRate)) : '0';
  return `=${worth}${currency} (${formatPercent(changePercent, { plus: true })})`;
};
