import {
  CoinTransferStatus,
  type ExchangeSymbol,
  type FutureAPIImp,
  FutureMarginType,
  type FuturePosition,
  type Pair,
  requestWithRetry,
  SafeDecimal,
  SymbolStatus,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { catchError, forkJoin, map, type Observable, of, throwError } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';

/** `message` says why not; "" when the check passed. */
export interface CheckVerdict {
  result: boolean;
  message: string;
}

/** `code` 1 asks the caller to warn or to stop. */
export interface AdjustVerdict {
  code: 0 | 1;
  message: string;
}

const passed: CheckVerdict = { result: true, message: '' };
const refused = (message: string): CheckVerdict => ({ result: false, message });
const unknown = (message: string) => (error: unknown, $st: Str) =>
  throwError(() => refused($st(message, { error: ErrorUtils.transErrorToString(error) })));

const positionUnknown = unknown('fsa_error_query_position');
const openOrdersUnknown = unknown('fsa_error_query_future_open_order');
const symbolStatusUnknown = unknown('check_symbol_status_error');

const nameOf = ({ baseDisplay, quote }: { baseDisplay: string; quote: string }) =>
  `${baseDisplay}/${quote}`;

/** The futures account's open positions. */
const openPositions = (
  futureAPI: FutureAPIImp,
  name: string,
  maxRetryCount: number,
): Observable<FuturePosition[]> =>
  requestWithRetry(() => futureAPI.getFuturePositions(), { name, maxRetryCount }).pipe(
    map((positions) => positions.filter(({ position }) => !new SafeDecimal(position).isZero())),
  );

const isCross = ({ margin_type }: FuturePosition) => margin_type === FutureMarginType.CROSS;
const isOf =
  ({ base, quote }: Pair) =>
  (each: Pair) =>
    each.base === base && each.quote === quote;

/** Margin shared by several positions could be used up by another one than the bot's. */
export const checkHasPositionOrCrossPosition = (
  futureAPI: FutureAPIImp,
  swap: ExchangeSymbol,
  $st: Str,
): Observable<CheckVerdict> =>
  openPositions(futureAPI, 'getFuturePositions_verifyOrder_fsa_queryFuturePositions', 2).pipe(
    map((positions) => {
      const crossed = positions.filter(isCross).map(nameOf);
      if (crossed.length > 0) {
        return refused($st('fsa_error_had_cross_positions', { symbols: crossed.join(', ') }));
      }
      return positions.some(isOf(swap)) ? refused($st('fsa_error_had_position')) : passed;
    }),
    catchError((error) => positionUnknown(error, $st)),
  );

export const checkFutureHasOpenOrder = (
  futureAPI: FutureAPIImp,
  swap: ExchangeSymbol,
  $st: Str,
): Observable<CheckVerdict> =>
  requestWithRetry(() => futureAPI.queryFutureOpenOrders({ symbol: swap }), {
    name: 'getFuturePositions_verifyOrder_fsa_queryFutureOpenOrders',
    maxRetryCount: 2,
  }).pipe(
    map((orders) =>
      orders.length > 0
        ? refused($st('fsa_error_had_limit_order', { symbol: nameOf(swap) }))
        : passed,
    ),
    catchError((error) => openOrdersUnknown(error, $st)),
  );

/** Half of the investment has to move to the futures account. */
export const checkCoinsTransferInfo = (
  tradeAPI: TradeAPIImpl,
  spot: ExchangeSymbol,
  $st: Str,
): Observable<CheckVerdict> =>
  requestWithRetry(() => tradeAPI.queryCoinTransferInfo(), {
    name: 'queryCoinTransferInfo',
    maxRetryCount: 2,
  }).pipe(
    map(({ spotCoins, futureCoins }) => {
      if (spotCoins.some(isOf(spot))) {
        return refused($st('symbol_under_maintenance_cannot_trade'));
      }
      const isClosed = futureCoins.some(
        ({ coin, futureUsdtStatus }) =>
          coin === spot.quote && futureUsdtStatus === CoinTransferStatus.disabled,
      );
      return isClosed ? refused($st('fsa_transfer_status_disabled_error')) : passed;
    }),
    catchError((error) => symbolStatusUnknown(error, $st)),
  );

export const checkSymbolStatusValid = (
  tradeAPI: TradeAPIImpl,
  symbol: Pair,
  $st: Str,
): Observable<CheckVerdict> =>
  requestWithRetry(() => tradeAPI.querySymbolStatus(symbol), {
    name: 'querySymbolStatus',
    maxRetryCount: 2,
  }).pipe(
    map(({ status }) =>
      status === SymbolStatus.normal
        ? passed
        : refused($st('symbol_under_maintenance_cannot_trade')),
    ),
    catchError((error) => symbolStatusUnknown(error, $st)),
  );

export interface ArbitrageToVerify {
  spotSymbol: ExchangeSymbol | undefined;
  swapSymbol: ExchangeSymbol | undefined;
  tradeAPI: TradeAPIImpl;
  futureAPI: FutureAPIImp;
}

/** What must hold on the servers before a bot is created. Never fails. */
export function verifyOrder(
  { spotSymbol, swapSymbol, tradeAPI, futureAPI }: ArbitrageToVerify,
  $st: Str,
): Observable<CheckVerdict> {
  if (!spotSymbol || !swapSymbol) return of(refused($st('trade_choose_symbol_support_fsa')));
  return forkJoin([
    checkHasPositionOrCrossPosition(futureAPI, swapSymbol, $st),
    checkFutureHasOpenOrder(futureAPI, swapSymbol, $st),
    checkCoinsTransferInfo(tradeAPI, spotSymbol, $st),
  ]).pipe(
    map((verdicts) => verdicts.find(({ result }) => !result) ?? passed),
    catchError((verdict: CheckVerdict) => of(verdict)),
  );
}

const beforeChange = (
  futureAPI: FutureAPIImp,
  name: string,
  $st: Str,
  warn: (crossed: FuturePosition[]) => string,
): Observable<AdjustVerdict> =>
  openPositions(futureAPI, name, 1).pipe(
    map((positions): AdjustVerdict => {
      const crossed = positions.filter(isCross);
      return crossed.length > 0 ? { code: 1, message: warn(crossed) } : { code: 0, message: '' };
    }),
    catchError((failure) => {
      const error = ErrorUtils.transErrorToString(failure);
      const message = $st('fsa_close_order_error_of_verify_order', { error });
      return of<AdjustVerdict>({ code: 0, message });
    }),
  );

/** Released margin may be locked by crossed positions: the user decides. */
export const verifyToCloseOrder = (
  _order: unknown,
  futureAPI: FutureAPIImp,
  $st: Str,
): Observable<AdjustVerdict> =>
  beforeChange(futureAPI, 'verifyToCloseOrder', $st, (crossed) =>
    $st('fsa_close_order_had_cross_positions', { symbols: crossed.map(nameOf).join(', ') }),
  );

export const verifyToAdjustPosition = (
  _order: unknown,
  futureAPI: FutureAPIImp,
  $st: Str,
): Observable<AdjustVerdict> =>
  beforeChange(futureAPI, 'verifyToAdjustPosition', $st, () =>
    $st('fsa_order_adjust_position_had_cross_positions'),
  );
