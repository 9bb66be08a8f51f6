import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * The latest price and the user's balances as texts with the pair's decimals, which the processors
 * expect.
 */
export const pairFiguresOf = ({
  symbol,
  ticker,
  balance,
}: Pick<BaseTradingProps, 'symbol' | 'ticker' | 'balance'>) => ({
  /** "" until a price is known: nothing may be calculated with a price of 0. */
  currentPrice: ticker.latest > 0 ? formatterDecimalToStr(ticker.latest, symbol.precision) : '',
  baseAvailable: formatterDecimalToStr(balance.baseAvailable, symbol.amount),
  quoteAvailable: formatterDecimalToStr(balance.quoteAvailable, symbol.precision),
});
