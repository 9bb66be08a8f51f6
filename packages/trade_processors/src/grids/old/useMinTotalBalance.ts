import {
  type AIGridStrategy,
  type ExchangeSymbol,
  SafeDecimal,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { useQuery } from '../../shared/useQuery';
import { getMinAmount } from '../../spot/orderLimits';
import { checkGridBalance } from './gridBalance';

/** The least that a strategy can begin with, in the quote coin; 0 while nobody can say. */
export function useMinTotalBalance(
  strategy: Pick<AIGridStrategy, 'high' | 'low' | 'grid_count'> | undefined,
  symbol: ExchangeSymbol,
  ticker: Pick<Ticker, 'latest'> | undefined,
  baseBalance: number,
  quoteBalance: number,
  tradeAPI: Pick<TradeAPIImpl, 'checkGridRequireBalance'>,
  market: string,
): number {
  const question = useMemo(() => {
    if (!strategy) return undefined;
    const { high, low, grid_count } = strategy;
    const volume = getMinAmount(symbol, low) ?? 0;
    return () =>
      checkGridBalance(
        symbol,
        baseBalance,
        quoteBalance,
        high,
        low,
        volume,
        grid_count,
        tradeAPI,
        market,
      );
  }, [strategy, symbol, baseBalance, quoteBalance, tradeAPI, market]);
  const [need] = useQuery(question);
  return SafeDecimal.mul(need?.realNeedBase, ticker?.latest).add(need?.realNeedQuote).toNumber();
}
