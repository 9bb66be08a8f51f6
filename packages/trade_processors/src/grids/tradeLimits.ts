import {
  type ExchangeSymbol,
  type GridTradeLimits,
  isNonZeroNumber,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { catchError, of } from 'rxjs';
import { useLatest } from '../shared/useLatest';
import { startPriceOf } from './startPrice';

type LimitQuery = Pick<TradeAPIImpl, 'queryTradeLimit'>;

export const NO_LIMITS: GridTradeLimits = {
  amount: { min: null, max: null },
  cost: { min: null, max: null },
};

interface LastLimits {
  tradeAPI: LimitQuery;
  pair: string;
  limits: GridTradeLimits;
}

/**
 * The limits of a grid's orders for all prices from half its bottom to twice its top. While the limits
 * of a changed range are loading, the pair's last limits remain.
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
  const [lastLimits, setLastLimits] = useState<LastLimits>();
  const latest = useLatest({ currentPrice, symbol });
  const pair = symbol.symbol;
  const startPrice = startPriceOf(triggerPrice, currentPrice);
  const canFetch = enabled && [bottom, startPrice].every(isNonZeroNumber);

  useEffect(() => {
    if (!canFetch) return undefined;
    const price = startPriceOf(triggerPrice, latest.current.currentPrice);
    const subscription = tradeAPI
      .queryTradeLimit(
        SafeDecimal.min(bottom, price).div(2).toFixed(),
        SafeDecimal.max(top, price).mul(2).toFixed(),
        latest.current.symbol,
      )
      .pipe(catchError(() => of(NO_LIMITS)))
      .subscribe((limits) => setLastLimits({ tradeAPI, pair, limits }));
    return () => subscription.unsubscribe();
  }, [canFetch, top, bottom, triggerPrice, pair, tradeAPI, latest]);

  const isCurrent = lastLimits?.pair === pair && lastLimits.tradeAPI === tradeAPI;
  return canFetch && isCurrent ? lastLimits.limits : undefined;
}

/** The minimum quantity of one grid: "" for no minimum, `undefined` until the limits are known. */
export const useGirdMinPerVolume = (limits?: GridTradeLimits): string | undefined =>
  limits && (limits.amount.min ?? '');
