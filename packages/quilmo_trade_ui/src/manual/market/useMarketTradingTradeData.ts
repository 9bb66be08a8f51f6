import { type ExchangeSymbol, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { MarketTradingUserParams } from '@kestrelvane/trade_processors';
import { useMemo } from 'react';
import type { TradeAvailableBalance } from '../../bots/create/BaseTradingProps';

interface MarketTradeData {
  /** The coin that the quantity is measured in. */
  unit: string;
  /** The decimals of the quantity. */
  decimals: number;
  /** The available balance of the coin that the order spends. */
  available: string;
  /** The largest possible quantity. */
  maxQuantity: string;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/** Returns what the form for a market order shows beside the quantity. */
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
    return { unit: quote, decimals: precisionCost, available, maxQuantity: available };
  }
  if (tradeType === 'sell') {
    const available = formatterDecimalToStr(baseAvailable, amount);
    return { unit: baseDisplay, decimals: amount, available, maxQuantity: available };
  }
  const maxQuantity = new SafeDecimal(curPrice).greaterThan(0)
    ? SafeDecimal.div(quoteAvailable, curPrice).mul(usableFraction)
    : 0;
  return {
    unit: baseDisplay,
    decimals: amount,
    available: formatterDecimalToStr(quoteAvailable, precision),
    maxQuantity: formatterDecimalToStr(maxQuantity, amount),
  };
}

export const useMarketTradingTradeData = (
  params: MarketTradingUserParams,
  symbol: ExchangeSymbol,
  balance: TradeAvailableBalance,
  usableFraction?: number,
): [unit: string, decimals: number, available: string, maxQuantity: string] => {
  const { tradeType, curPrice } = params;
  return useMemo(() => {
    const data = marketTradeData({ tradeType, curPrice }, symbol, balance, usableFraction);
    return [data.unit, data.decimals, data.available, data.maxQuantity];
  }, [tradeType, curPrice, symbol, balance, usableFraction]);
};
