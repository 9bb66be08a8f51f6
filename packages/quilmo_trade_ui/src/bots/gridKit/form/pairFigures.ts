import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

const { formatterDecimalToStr } = NumberCommonUtils;

/** The pair's price and the user's holdings in the decimals of the pair, as processors take them. */
export const pairFiguresOf = ({
  symbol,
  ticker,
  balance,
}: Pick<BaseTradingProps, 'symbol' | 'ticker' | 'balance'>) => ({
  /** "" until there is one: nothing may be worked out from a price of 0. */
  currentPrice: ticker.latest > 0 ? formatterDecimalToStr(ticker.latest, symbol.precision) : '',
  baseAvailable: formatterDecimalToStr(balance.baseAvailable, symbol.amount),
  quoteAvailable: formatterDecimalToStr(balance.quoteAvailable, symbol.precision),
});
