import {
  type AIGridStrategy,
  type ExchangeSymbol,
  SafeDecimal,
  type Ticker,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { getMinAmount } from '../../shared/orderLimits';
import { useGridBalanceNeed } from './useGridBalanceNeed';

/**
 * The minimum value of the user's coins for a grid with the suggested price range, in quote coins;
 * 0 until it is known.
 */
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
  const [need] = useGridBalanceNeed({
    grid: { top: high, bottom: low, perVolume: getMinAmount(symbol, low), count: grid_count },
    balances: { base: baseBalance, quote: quoteBalance },
    symbol,
    market,
    tradeAPI,
    enabled: strategy !== undefined,
  });
  return SafeDecimal.mul(need?.realNeedBase, ticker?.latest).add(need?.realNeedQuote).toNumber();
}
