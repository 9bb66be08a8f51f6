import { type AipLimits, type ExchangeOrder, ExchangeOrderSide } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { DCATradeUtils } from '../timed/DCATradeUtils';
import { TWAPTradeUtils } from '../timed/TWAPTradeUtils';
import { notRestorable, type RestoreCheckResult, toCheckResult } from './restoreCheck';
import {
  queryRetryCommonParams,
  type RestoreAPI,
  type RestoreParams,
  type TradeBalanceSource,
} from './restoreParams';

const DEFAULT_DECIMALS = 4;

type PlanParams = RestoreParams & { limits: AipLimits | undefined };

interface StoppedBot {
  order: ExchangeOrder;
  tradeApi: RestoreAPI;
  balances: TradeBalanceSource;
  market: string;
}

/**
 * Loads what the checks of a DCA or TWAP bot need. `validate` returns the user's message if the bot
 * can't be created again.
 */
const checkPlan = (
  { order, tradeApi, balances, market }: StoppedBot,
  validate: (params: PlanParams) => string | undefined,
): Observable<RestoreCheckResult> =>
  queryRetryCommonParams(order, tradeApi, balances).pipe(
    switchMap((params) =>
      tradeApi.queryAipLimit(params.symbol, market).pipe(
        // Checks the bot without the exchange's limits if they can't be loaded: the service checks
        // them, too.
        catchError(() => of(undefined)),
        map((limits) => toCheckResult(validate({ ...params, limits }))),
      ),
    ),
  );

/**
 * Checks whether a DCA bot can be created again. The balance must be enough for the purchases of a
 * week.
 */
export function checkDCAOrderRestore(
  order: ExchangeOrder,
  tradeApi: RestoreAPI,
  balances: TradeBalanceSource,
  market: string,
  $st: Str,
): Observable<RestoreCheckResult> {
  const plan = order.exchangeAIPOrder;
  if (!plan?.canRetry) return notRestorable();
  return checkPlan({ order, tradeApi, balances, market }, ({ symbol, quoteBalance, limits }) =>
    DCATradeUtils.checkCreateOrder(
      plan.perVolume,
      plan.interval,
      Number(limits?.cost?.min ?? 0),
      quoteBalance,
      symbol.precision || DEFAULT_DECIMALS,
      $st,
    ),
  );
}

export function checkTWAPOrderRestore(
  order: ExchangeOrder,
  tradeApi: RestoreAPI,
  balances: TradeBalanceSource,
  market: string,
  $st: Str,
): Observable<RestoreCheckResult> {
  const plan = order.exchangeTWAPOrder;
  if (!plan?.canRetry) return notRestorable();
  const { buy, sell } = ExchangeOrderSide;
  const side = plan.side === buy ? buy : sell;
  return checkPlan({ order, tradeApi, balances, market }, (params) => {
    const { symbol, limits } = params;
    const [min, balance, decimals, unit] =
      side === buy
        ? [limits?.cost?.min, params.quoteBalance, symbol.precision, symbol.quote]
        : [limits?.amount?.min, params.baseBalance, symbol.amount, symbol.baseDisplay];
    return TWAPTradeUtils.checkLocalError(
      plan.totalTimes,
      plan.totalVolume,
      Number(min ?? 0),
      balance,
      decimals || DEFAULT_DECIMALS,
      unit,
      side,
      $st,
    );
  });
}
