import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

const { formatterDecimalToStr } = NumberCommonUtils;

/** The latest price and the user's balances, as texts with the pair's decimals. */
export const pairFiguresOf = ({
  symbol,
  ticker,
  balance,
}: Pick<BaseTradingProps, 'symbol' | 'ticker' | 'balance'>) => ({
  /** An unknown price is "", not 0, so that nothing is calculated from it. */
  currentPrice: ticker.latest > 0 ? formatterDecimalToStr(ticker.latest, symbol.precision) : '',
  baseAvailable: formatterDecimalToStr(balance.baseAvailable, symbol.amount),
  quoteAvailable: formatterDecimalToStr(balance.quoteAvailable, symbol.precision),
});
