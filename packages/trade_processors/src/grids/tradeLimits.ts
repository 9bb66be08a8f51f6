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

interface HeldLimits {
  tradeAPI: LimitQuery;
  pair: string;
  limits: GridTradeLimits;
}

/**
 * How small and how large the orders of a grid may be, wherever the price goes between half its
 * bottom and twice its top. While a changed range is asked about, the pair's last limits stay.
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
  const [held, setHeld] = useState<HeldLimits>();
  const latest = useLatest({ currentPrice, symbol });
  const pair = symbol.symbol;
  const startPrice = startPriceOf(triggerPrice, currentPrice);
  const canAsk = enabled && [bottom, startPrice].every(isNonZeroNumber);

  useEffect(() => {
    if (!canAsk) return undefined;
    const price = startPriceOf(triggerPrice, latest.current.currentPrice);
    const query = tradeAPI
      .queryTradeLimit(
        SafeDecimal.min(bottom, price).div(2).toFixed(),
        SafeDecimal.max(top, price).mul(2).toFixed(),
        latest.current.symbol,
      )
      .pipe(catchError(() => of(NO_LIMITS)))
      .subscribe((limits) => setHeld({ tradeAPI, pair, limits }));
    return () => query.unsubscribe();
  }, [canAsk, top, bottom, triggerPrice, pair, tradeAPI, latest]);

  return canAsk && held?.pair === pair && held.tradeAPI === tradeAPI ? held.limits : undefined;
}

/** The smallest quantity of one grid: "" for no limit, nothing until the limits are known. */
export const useGirdMinPerVolume = (limits?: GridTradeLimits): string | undefined =>
  limits && (limits.amount.min ?? '');
