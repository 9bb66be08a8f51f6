import {
  type CreateOrderRequest,
  type CreateOrderResult,
  type GridProParam,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import {
  failureText,
  GridCheckOpenPositionPriceLimit,
  GridClassicProcessor,
  GridTradingUtils,
  type UserParams,
} from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import {
  catchError,
  concatMap,
  defaultIfEmpty,
  defer,
  EMPTY,
  filter,
  map,
  type Observable,
  take,
  tap,
} from 'rxjs';
import { askInOwnSheet } from '../../../kit/dialogs/ask';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { isMarketSuspended } from '../../create/OrderCreator';
import { checkChangeSlippageControl } from '../../create/slippageControl';
import { askForCreationNote, type Publisher, type TotalAssetQuery } from '../../note/notePrompt';
import { GridProConfirmShow } from '../confirm/GridProConfirmShow';
import { createCheckParamsAlertItems } from './gridConfirmItems';

type CreateGrid = (request: CreateOrderRequest) => Observable<CreateOrderResult>;

/**
 * Asks the user to confirm the parameters of a new grid and how the investment is split between the
 * coins. Emits "1" for yes and "0" for no.
 */
const gridParamsSecondCheck = (
  params: UserParams,
  grid: GridProParam,
  appSheet: AppSheetHandle,
  $st: Str,
): Observable<'0' | '1'> => {
  const basePercent = SafeDecimal.mul(
    GridClassicProcessor.calculateBasePercentage(params),
    100,
  ).toDecimalPlaces(2, SafeDecimal.ROUND_DOWN);
  return GridProConfirmShow(
    appSheet,
    params.symbol.baseDisplay,
    params.symbol.quote,
    $st,
    createCheckParamsAlertItems(grid, params, $st),
    basePercent.toNumber(),
    SafeDecimal.sub(100, basePercent).toNumber(),
  ).pipe(map((isConfirmed) => (isConfirmed ? '1' : '0')));
};

/**
 * Builds the request for a new grid. If an input is missing or wrong, shows a message about it and
 * returns undefined.
 */
const buildGridRequestOrToast = (
  { emptyErrors }: UserParams,
  buildRequest: () => CreateOrderRequest,
  $st: Str,
) => {
  const request = buildRequestOrToast(emptyErrors, buildRequest, $st);
  if (!request) return undefined;
  if (request.gridProParam) return { request, grid: request.gridProParam };
  toast('The request has no gridProParam block');
  return undefined;
};

interface GridCreation {
  market: string;
  params: UserParams;
  tradeAPI: TradeAPIImpl;
  $st: Str;
  request: CreateOrderRequest;
  grid: GridProParam;
  create: CreateGrid;
}

/**
 * Creates the bot if the service accepts its parameters. Errors have already been shown when they
 * are emitted.
 */
const createChecked = (creation: GridCreation): Observable<boolean> => {
  const { market, params, tradeAPI, $st, request, grid, create } = creation;
  const { symbol, calculateFee } = params;
  return GridTradingUtils.checkCreateOrderByRemote(
    grid,
    symbol,
    market,
    tradeAPI,
    calculateFee,
  ).pipe(
    catchError((error: unknown) => {
      toast(failureText(error, $st));
      throw error;
    }),
    concatMap(({ result, reason }) => {
      if (result) return create(request);
      toast($st(reason || 'trade_error_unknown'));
      return EMPTY;
    }),
    map(() => true),
  );
};

/**
 * The pair has no market maker now, so the bot may trade at bad prices. Asks whether to create it
 * nevertheless.
 */
const askToIgnoreSuspension = ({ params, $st }: GridCreation) =>
  askInOwnSheet({
    title: $st('bot_error_49_title'),
    content: $st('bot_error_49', {
      symbol: `${params.symbol.baseDisplay}/${params.symbol.quote}`,
    }),
    yes: $st('create'),
  }).pipe(filter(Boolean));

const createOrAsk = (creation: GridCreation): Observable<boolean> =>
  withProgress(() => createChecked(creation)).pipe(
    catchError((error: unknown) => {
      if (!isMarketSuspended(error)) return EMPTY;
      const { request, create } = creation;
      return askToIgnoreSuspension(creation).pipe(
        concatMap(() => withProgress(() => create({ ...request, ignore_state: true }))),
        map(() => true),
      );
    }),
  );

/**
 * Creates a grid bot. Before that come several checks and dialogs, and each of them may end the
 * creation. Emits once: true for a new bot, otherwise false. All errors have been shown by then.
 */
const createOrderAction = (
  market: string,
  params: UserParams,
  _theme: ThemeData,
  tradeAPI: TradeAPIImpl,
  $st: Str,
  publisherList: readonly Publisher[] | undefined,
  userId: string | undefined,
  _membership: string | undefined,
  /** Builds the request from the form, or throws a message about the first input that is wrong. */
  buildRequest: () => CreateOrderRequest,
  appSheet: AppSheetHandle,
  create: CreateGrid,
  getTotalAssetUSD?: TotalAssetQuery,
  /**
   * Called when the user sets a slippage limit in one of the dialogs, so that the form shows it,
   * too.
   */
  setSlippage?: (limit: string) => void,
): Observable<boolean> =>
  defer(() => {
    const built = buildGridRequestOrToast(params, buildRequest, $st);
    if (!built) return EMPTY;
    const { request, grid } = built;
    const { currentPrice, triggerPrice, useAllCoins, trend, symbol } = params;

    const limitSlippage = (limit: string) => {
      if (limit !== params.openPriceLimit) setSlippage?.(limit);
      const [buyLimit, sellLimit] = GridCheckOpenPositionPriceLimit(
        limit,
        triggerPrice,
        currentPrice,
        useAllCoins,
        trend,
        symbol,
      );
      grid.open_position_buy_limit = buyLimit;
      grid.open_position_sell_limit = sellLimit;
    };
    const investment = SafeDecimal.mul(grid.base_total_investment, currentPrice).add(
      grid.quote_total_investment,
    );
    const askForNote = () =>
      askForCreationNote({
        $st,
        publisherList,
        userId,
        getTotalAssetUSD,
        investment: investment.toNumber(),
        pricingPair: { base: grid.base, quote: grid.quote },
      });

    return checkChangeSlippageControl(params, appSheet, $st).pipe(
      filter((limit) => limit !== 'cancel'),
      tap(limitSlippage),
      concatMap(askForNote),
      tap((note) => {
        request.note = note || undefined;
      }),
      concatMap(() => gridParamsSecondCheck(params, grid, appSheet, $st)),
      filter((answer) => answer === '1'),
      concatMap(() => createOrAsk({ market, params, tradeAPI, $st, request, grid, create })),
    );
  }).pipe(
    take(1),
    catchError(() => EMPTY),
    defaultIfEmpty(false),
  );

export const GridCommonActions = {
  createOrderAction,
  checkChangeSlippageControl,
  gridParamsSecondCheck,
  createCheckParamsAlertItems,
};
