import {
  type ExchangeSymbol,
  type GridTradeLimits,
  isNonZeroNumber,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { useLatest } from '../shared/useLatest';
import { useSteadyQuery } from '../shared/useSteadyQuery';
import { startPriceOf } from './startPrice';

type LimitQuery = Pick<TradeAPIImpl, 'queryTradeLimit'>;

export const NO_LIMITS: GridTradeLimits = {
  amount: { min: null, max: null },
  cost: { min: null, max: null },
};

/**
 * The limits of a grid's orders for all prices from half its bottom to twice its top. While the
 * limits of a changed range are loading, the pair's last limits remain.
 */
export function useGirdTradeLimit(
  top: string,
  bottom: string,
  currentPrice: string,
  triggerPrice: string,
  symbol: ExchangeSymbol,
  tradeAPI: LimitQuery,
  enabled = true,
): GridTradeLimits | undefined {
  const latest = useLatest({ currentPrice, symbol });
  const pair = symbol.symbol;
  const canFetch =
    enabled && [bottom, startPriceOf(triggerPrice, currentPrice)].every(isNonZeroNumber);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another pair needs another request
  const fetchLimits = useMemo(() => {
    if (!canFetch) return undefined;
    return () => {
      const price = startPriceOf(triggerPrice, latest.current.currentPrice);
      return tradeAPI.queryTradeLimit(
        SafeDecimal.min(bottom, price).div(2).toFixed(),
        SafeDecimal.max(top, price).mul(2).toFixed(),
        latest.current.symbol,
      );
    };
  }, [canFetch, top, bottom, triggerPrice, pair, tradeAPI, latest]);
  const subject = useMemo(() => ({ pair, tradeAPI }), [pair, tradeAPI]);
  const [limits] = useSteadyQuery(fetchLimits, { subject });
  return canFetch ? limits : undefined;
}

/** The minimum quantity of one grid: "" for no minimum, `undefined` until the limits are known. */
export const useGirdMinPerVolume = (limits?: GridTradeLimits): string | undefined =>
  limits && (limits.amount.min ?? '');
