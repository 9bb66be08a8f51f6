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

/** `message` says why not; "" when the check passed. */
export interface ArbitrageCheckResult {
  result: boolean;
  message: string;
}

/** `code` 1 asks the caller to warn or to stop. */
export interface AdjustCheckResult {
  code: 0 | 1;
  message: string;
}

type PositionQuery = Pick<FutureAPIImp, 'getFuturePositions'>;
type OpenOrderQuery = Pick<FutureAPIImp, 'queryFutureOpenOrders'>;
type TransferQuery = Pick<TradeAPIImpl, 'queryCoinTransferInfo'>;

const passed: ArbitrageCheckResult = { result: true, message: '' };
const refused = (message: string): ArbitrageCheckResult => ({ result: false, message });

/** `judge` gives the text of what stands against the bot. Fails with a verdict, too. */
const check = <Answer>(
  request: () => Observable<Answer>,
  name: string,
  messageOfFailure: string,
  $st: Str,
  judge: (answer: Answer) => string | undefined,
): Observable<ArbitrageCheckResult> =>
  requestWithRetry(request, { name, maxRetryCount: 2 }).pipe(
    map((answer) => {
      const message = judge(answer);
      return message === undefined ? passed : refused(message);
    }),
    catchError((failure) => {
      const error = failureText(failure, $st);
      return throwError(() => refused($st(messageOfFailure, { error })));
    }),
  );

const nameOf = ({ baseDisplay, quote }: { baseDisplay: string; quote: string }) =>
  `${baseDisplay}/${quote}`;

const isOpen = ({ position }: FuturePosition) => !new SafeDecimal(position).isZero();
const isCrossed = ({ margin_type }: FuturePosition) => margin_type === FutureMarginType.CROSS;
const isOf =
  ({ base, quote }: Pair) =>
  (each: Pair) =>
    each.base === base && each.quote === quote;

/** Margin shared by several positions could be used up by another one than the bot's. */
export const checkHasPositionOrCrossPosition = (
  futureAPI: PositionQuery,
  swap: Pair,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  check(
    () => futureAPI.getFuturePositions(),
    'getFuturePositions_verifyOrder_fsa_queryFuturePositions',
    'fsa_error_query_position',
    $st,
    (positions) => {
      const open = positions.filter(isOpen);
      const symbols = open.filter(isCrossed).map(nameOf).join(', ');
      if (symbols) return $st('fsa_error_had_cross_positions', { symbols });
      return open.some(isOf(swap)) ? $st('fsa_error_had_position') : undefined;
    },
  );

export const checkFutureHasOpenOrder = (
  futureAPI: OpenOrderQuery,
  swap: ExchangeSymbol,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  check(
    () => futureAPI.queryFutureOpenOrders({ symbol: swap }),
    'getFuturePositions_verifyOrder_fsa_queryFutureOpenOrders',
    'fsa_error_query_future_open_order',
    $st,
    ({ length }) =>
      length > 0 ? $st('fsa_error_had_limit_order', { symbol: nameOf(swap) }) : undefined,
  );

/** Half of the investment has to move to the futures account. */
export const checkCoinsTransferInfo = (
  tradeAPI: TransferQuery,
  spot: Pair,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  check(
    () => tradeAPI.queryCoinTransferInfo(),
    'queryCoinTransferInfo',
    'check_symbol_status_error',
    $st,
    ({ spotCoins, futureCoins }) => {
      if (spotCoins.some(isOf(spot))) return $st('symbol_under_maintenance_cannot_trade');
      const isClosed = futureCoins.some(
        ({ coin, futureUsdtStatus }) =>
          coin === spot.quote && futureUsdtStatus === CoinTransferStatus.disabled,
      );
      return isClosed ? $st('fsa_transfer_status_disabled_error') : undefined;
    },
  );

export const checkSymbolStatusValid = (
  tradeAPI: Pick<TradeAPIImpl, 'querySymbolStatus'>,
  symbol: Pair,
  $st: Str,
): Observable<ArbitrageCheckResult> =>
  check(
    () => tradeAPI.querySymbolStatus(symbol),
    'querySymbolStatus',
    'check_symbol_status_error',
    $st,
    ({ status }) =>
      status === SymbolStatus.normal ? undefined : $st('symbol_under_maintenance_cannot_trade'),
  );

export interface ArbitrageToVerify {
  spotSymbol: ExchangeSymbol | undefined;
  swapSymbol: ExchangeSymbol | undefined;
  tradeAPI: TransferQuery;
  futureAPI: PositionQuery & OpenOrderQuery;
}

/** What must hold on the servers before a bot is created. Never fails. */
export function verifyOrder(
  { spotSymbol, swapSymbol, tradeAPI, futureAPI }: ArbitrageToVerify,
  $st: Str,
): Observable<ArbitrageCheckResult> {
  if (!spotSymbol || !swapSymbol) return of(refused($st('trade_choose_symbol_support_fsa')));
  return forkJoin([
    checkHasPositionOrCrossPosition(futureAPI, swapSymbol, $st),
    checkFutureHasOpenOrder(futureAPI, swapSymbol, $st),
    checkCoinsTransferInfo(tradeAPI, spotSymbol, $st),
  ]).pipe(
    map((verdicts) => verdicts.find(({ result }) => !result) ?? passed),
    catchError((verdict: ArbitrageCheckResult) => of(verdict)),
  );
}

/** Allows the change when the positions can't be read. */
const beforeChange = (
  futureAPI: PositionQuery,
  name: string,
  $st: Str,
  warn: (crossed: FuturePosition[]) => string,
): Observable<AdjustCheckResult> =>
  requestWithRetry(() => futureAPI.getFuturePositions(), { name, maxRetryCount: 1 }).pipe(
    map((positions): AdjustCheckResult => {
      const crossed = positions.filter(isOpen).filter(isCrossed);
      return crossed.length > 0 ? { code: 1, message: warn(crossed) } : { code: 0, message: '' };
    }),
    catchError((failure) => {
      const error = failureText(failure, $st);
      const message = $st('fsa_close_order_error_of_verify_order', { error });
      return of<AdjustCheckResult>({ code: 0, message });
    }),
  );

/** Released margin may be locked by crossed positions: the user decides. */
export const verifyToCloseOrder = (
  _order: unknown,
  futureAPI: PositionQuery,
  $st: Str,
): Observable<AdjustCheckResult> =>
  beforeChange(futureAPI, 'verifyToCloseOrder', $st, (crossed) =>
    $st('fsa_close_order_had_cross_positions', { symbols: crossed.map(nameOf).join(', ') }),
  );

export const verifyToAdjustPosition = (
  _order: unknown,
  futureAPI: PositionQuery,
  $st: Str,
): Observable<AdjustCheckResult> =>
  beforeChange(futureAPI, 'verifyToAdjustPosition', $st, () =>
    $st('fsa_order_adjust_position_had_cross_positions'),
  );
