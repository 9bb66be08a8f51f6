import { type ExchangeSymbol, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { MarketTradingUserParams } from '@kestrelvane/trade_processors';
import { useMemo } from 'react';
import type { TradeAvailableBalance } from '../../bots/create/BaseTradingProps';

type MarketTradeData = [unit: string, decimals: number, available: string, maxQuantity: string];

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * Returns what the form for a market order shows: the unit and the decimals of the quantity, the
 * available balance and the largest possible quantity.
 */
export function marketTradeData(
  { tradeType, curPrice }: Pick<MarketTradingUserParams, 'tradeType' | 'curPrice'>,
  symbol: ExchangeSymbol,
  {
    baseAvailable,
    quoteAvailable,
  }: Pick<TradeAvailableBalance, 'baseAvailable' | 'quoteAvailable'>,
  /**
   * The fraction of the balance that can be spent. The rest remains, in case the price rises before
   * the order arrives.
   */
  usableFraction = 0.99,
): MarketTradeData {
  const { baseDisplay, quote, amount = 4, precision = 4, precisionCost = precision } = symbol;
  if (tradeType === 'cost') {
    const available = formatterDecimalToStr(quoteAvailable, precisionCost);
    return [quote, precisionCost, available, available];
  }
  if (tradeType === 'sell') {
    const available = formatterDecimalToStr(baseAvailable, amount);
    return [baseDisplay, amount, available, available];
  }
  const maxQuantity = new SafeDecimal(curPrice).greaterThan(0)
    ? SafeDecimal.div(quoteAvailable, curPrice).mul(usableFraction)
    : 0;
  const available = formatterDecimalToStr(quoteAvailable, precision);
  return [baseDisplay, amount, available, formatterDecimalToStr(maxQuantity, amount)];
}

export const useMarketTradingTradeData = (
  params: MarketTradingUserParams,
  symbol: ExchangeSymbol,
  balance: TradeAvailableBalance,
  usableFraction?: number,
): MarketTradeData => {
  const { tradeType, curPrice } = params;
  return useMemo(
    () => marketTradeData({ tradeType, curPrice }, symbol, balance, usableFraction),
    [tradeType, curPrice, symbol, balance, usableFraction],
  );
};
