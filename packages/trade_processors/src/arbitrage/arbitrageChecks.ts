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
import { failureText } from '../errors/failureText';

/** The result of one check: `message` is the reason for a failure, and "" for a passed check. */
export interface ArbitrageCheckResult {
  result: boolean;
  message: string;
}

/**
 * The result of a check before a running bot is closed or adjusted. With `code` 1 the caller has to
 * warn the user with `message`, or to stop.
 */
export interface AdjustCheckResult {
  code: 0 | 1;
  message: string;
}

type PositionQuery = Pick<FutureAPIImp, 'getFuturePositions'>;
type OpenOrderQuery = Pick<FutureAPIImp, 'queryFutureOpenOrders'>;
type TransferQuery = Pick<TradeAPIImpl, 'queryCoinTransferInfo'>;

const passed: ArbitrageCheckResult = { result: true, message: '' };
const failed = (message: string): ArbitrageCheckResult => ({ result: false, message });

interface ServerCheck<Response> {
  request: () => Observable<Response>;
  /** The name of the request in the log. */
  name: string;
  failureMessageId: string;
  /** Returns the reason why the bot can't be created, if there is one. */
  validate: (response: Response) => string | undefined;
}

/**
 * Runs a check that needs a server. If its request fails, the stream fails with an
 * `ArbitrageCheckResult`.
 */
const runCheck = <Response>(
  { request, name, failureMessageId, validate }: ServerCheck<Response>,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  requestWithRetry(request, { name, maxRetryCount: 2 }).pipe(
    map((response) => {
      const message = validate(response);
      return message === undefined ? passed : failed(message);
    }),
    catchError((failure) => {
      const error = failureText(failure, $st);
      return throwError(() => failed($st(failureMessageId, { error })));
    }),
  );

const nameOf = ({ baseDisplay, quote }: { baseDisplay: string; quote: string }) =>
  `${baseDisplay}/${quote}`;

const isOpen = ({ position }: FuturePosition) => !new SafeDecimal(position).isZero();
const isCrossed = ({ margin_type }: FuturePosition) => margin_type === FutureMarginType.CROSS;
const isPair =
  ({ base, quote }: Pair) =>
  (each: Pair) =>
    each.base === base && each.quote === quote;

/**
 * Rejects accounts that have a position in the swap or any cross position. Cross positions share
 * one margin, so another position's loss could use up the bot's margin.
 */
export const checkHasPositionOrCrossPosition = (
  futureAPI: PositionQuery,
  swap: Pair,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  runCheck(
    {
      request: () => futureAPI.getFuturePositions(),
      name: 'getFuturePositions_verifyOrder_fsa_queryFuturePositions',
      failureMessageId: 'fsa_error_query_position',
      validate: (positions) => {
        const open = positions.filter(isOpen);
        const symbols = open.filter(isCrossed).map(nameOf).join(', ');
        if (symbols) return $st('fsa_error_had_cross_positions', { symbols });
        return open.some(isPair(swap)) ? $st('fsa_error_had_position') : undefined;
      },
    },
    $st,
  );

export const checkFutureHasOpenOrder = (
  futureAPI: OpenOrderQuery,
  swap: ExchangeSymbol,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  runCheck(
    {
      request: () => futureAPI.queryFutureOpenOrders({ symbol: swap }),
      name: 'getFuturePositions_verifyOrder_fsa_queryFutureOpenOrders',
      failureMessageId: 'fsa_error_query_future_open_order',
      validate: (orders) =>
        orders.length > 0 ? $st('fsa_error_had_limit_order', { symbol: nameOf(swap) }) : undefined,
    },
    $st,
  );

/**
 * Checks that the pair can be traded and its quote coin transferred: the bot moves a part of the
 * investment to the futures account.
 */
export const checkCoinsTransferInfo = (
  tradeAPI: TransferQuery,
  spot: Pair,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  runCheck(
    {
      request: () => tradeAPI.queryCoinTransferInfo(),
      name: 'queryCoinTransferInfo',
      failureMessageId: 'check_symbol_status_error',
      validate: ({ spotCoins, futureCoins }) => {
        if (spotCoins.some(isPair(spot))) return $st('symbol_under_maintenance_cannot_trade');
        const isDisabled = futureCoins.some(
          ({ coin, futureUsdtStatus }) =>
            coin === spot.quote && futureUsdtStatus === CoinTransferStatus.disabled,
        );
        return isDisabled ? $st('fsa_transfer_status_disabled_error') : undefined;
      },
    },
    $st,
  );

export const checkSymbolStatusValid = (
  tradeAPI: Pick<TradeAPIImpl, 'querySymbolStatus'>,
  symbol: Pair,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  runCheck(
    {
      request: () => tradeAPI.querySymbolStatus(symbol),
      name: 'querySymbolStatus',
      failureMessageId: 'check_symbol_status_error',
      validate: ({ status }) =>
        status === SymbolStatus.normal ? undefined : $st('symbol_under_maintenance_cannot_trade'),
    },
    $st,
  );

export interface ArbitrageToVerify {
  spotSymbol: ExchangeSymbol | undefined;
  swapSymbol: ExchangeSymbol | undefined;
  tradeAPI: TransferQuery;
  futureAPI: PositionQuery & OpenOrderQuery;
}

/**
 * Runs the checks that need the servers before a bot is created. Emits a failed request as a failed
 * check, never as an error of the stream.
 */
export function verifyOrder(
  { spotSymbol, swapSymbol, tradeAPI, futureAPI }: ArbitrageToVerify,
  $st: Str,
): Observable<ArbitrageCheckResult> {
  if (!spotSymbol || !swapSymbol) return of(failed($st('trade_choose_symbol_support_fsa')));
  return forkJoin([
    checkHasPositionOrCrossPosition(futureAPI, swapSymbol, $st),
    checkFutureHasOpenOrder(futureAPI, swapSymbol, $st),
    checkCoinsTransferInfo(tradeAPI, spotSymbol, $st),
  ]).pipe(
    map((results) => results.find(({ result }) => !result) ?? passed),
    catchError((failedCheck: ArbitrageCheckResult) => of(failedCheck)),
  );
}

/**
 * Warns about positions with cross margin before a running bot is closed or adjusted. If the
 * positions can't be loaded, the user may go on.
 */
const checkCrossPositions = (
  futureAPI: PositionQuery,
  name: string,
  $st: Str,
  warningFor: (crossed: FuturePosition[]) => string,
): Observable<AdjustCheckResult> =>
  requestWithRetry(() => futureAPI.getFuturePositions(), { name, maxRetryCount: 1 }).pipe(
    map((positions): AdjustCheckResult => {
      const crossed = positions.filter(isOpen).filter(isCrossed);
      return crossed.length > 0
        ? { code: 1, message: warningFor(crossed) }
        : { code: 0, message: '' };
    }),
    catchError((failure) => {
      const error = failureText(failure, $st);
      const message = $st('fsa_close_order_error_of_verify_order', { error });
      return of<AdjustCheckResult>({ code: 0, message });
    }),
  );

/**
 * Warns about positions with cross margin before a bot is closed: they may lock the margin that the
 * bot releases.
 */
export const verifyToCloseOrder = (
  _order: unknown,
  futureAPI: PositionQuery,
  $st: Str,
): Observable<AdjustCheckResult> =>
  checkCrossPositions(futureAPI, 'verifyToCloseOrder', $st, (crossed) =>
    $st('fsa_close_order_had_cross_positions', { symbols: crossed.map(nameOf).join(', ') }),
  );

export const verifyToAdjustPosition = (
  _order: unknown,
  futureAPI: PositionQuery,
  $st: Str,
): Observable<AdjustCheckResult> =>
  checkCrossPositions(futureAPI, 'verifyToAdjustPosition', $st, () =>
    $st('fsa_order_adjust_position_had_cross_positions'),
  );
