import {
  type AIGridStrategy,
  type ExchangeSymbol,
  SafeDecimal,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { getMinAmount } from '../../shared/orderLimits';
import { useGridBalanceNeed } from './useGridBalanceNeed';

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
  const { high, low, grid_count } = strategy ?? {};
  const [need] = useGridBalanceNeed(
    strategy !== undefined,
    symbol,
    baseBalance,
    quoteBalance,
    high,
    low,
    getMinAmount(symbol, low),
    grid_count,
    tradeAPI,
    market,
  );
  return SafeDecimal.mul(need?.realNeedBase, ticker?.latest).add(need?.realNeedQuote).toNumber();
}
