import { NumberCommonUtils, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';
import type { ExchangeRate } from '../../kit/host/ProvidedStoreState';

/** A fraction as a percentage with its sign. */
export const changeText = (fraction: number): string =>
  NumberCommonUtils.toPercent(SafeDecimal.mul(fraction, 100));

/** What a pair's price is in the user's currency, and how it has changed in a day. */
export const worthAndChange = (
  { fiat, changePercent = 0 }: Pick<Ticker, 'fiat' | 'changePercent'>,
  { exchangeRate, currency }: ExchangeRate,
  stn: Stn,
): string => {
  const worth = fiat ? stn(SafeDecimal.mul(fiat, exchangeRate)) : '0';
  return `=${worth}${currency} (${changeText(changePercent)})`;
};
