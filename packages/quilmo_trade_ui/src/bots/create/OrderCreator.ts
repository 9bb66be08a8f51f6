import {
  type CreateOrderRequest,
  type CreateOrderResult,
  ErrorGenerate,
  ExchangeOrderType,
  isAnswerLost,
  isGridOrderType,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { readCreateOrderError } from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { DeviceEventEmitter, Keyboard } from 'react-native';
import { catchError, defer, map, type Observable, switchMap, take, tap } from 'rxjs';
import { toast } from '../../kit/feedback/toast';
import { EventEmitterKey } from '../events/EventEmitterKey';
import { askForCreationNote } from '../note/askForNote';
import { investmentForNote } from '../note/investmentForNote';
import type { Publisher, TotalAssetQuery } from '../note/notePrompt';
import type { CopiedOrder, PrepareCreateOrder } from './BaseTradingProps';
import { processCreateOrderError } from './processCreateOrderError';

const PREPARE_REFUSED = { code: -100001, message: 'prepare not success' };

/**
 * The forms of spot grid bots handle a suspended market themselves: they ask the user, and may send
 * the request again.
 */
const asksWhenSuspended = (orderType: ExchangeOrderType) =>
  isGridOrderType(orderType) && orderType !== ExchangeOrderType.gridFuture;

export const isMarketSuspended = (error: unknown): boolean => {
  const { code } = readCreateOrderError(error);
  // After a server failure the bot may exist, whatever error code the response has. It doesn't
  // count as a suspended market, so that the forms don't send the request again.
  return !isAnswerLost(error) && (code === -49 || code === -50004);
};

const isShownByCaller = (
  error: unknown,
  { ignore_state }: CreateOrderRequest,
  orderType: ExchangeOrderType,
) =>
  readCreateOrderError(error).code === PREPARE_REFUSED.code ||
  // When the market is suspended, the form asks whether to continue. A user who chose to
  // (`ignore_state`) isn't asked again, so the error is shown here.
  (isMarketSuspended(error) && !ignore_state && asksWhenSuspended(orderType));

/**
 * The last step of every creation form. Each subscription sends the request once. Success and
 * failure are shown here; the failure reaches the caller too.
 */
const createOrder = (
  request: CreateOrderRequest,
  /** `baseDisplay` and `quote` are the names of the pair's coins that the user sees. */
  baseDisplay: string,
  quote: string,
  orderType: ExchangeOrderType,
  tradeAPI: TradeAPIImpl,
  theme: ThemeData,
  $st: Str,
  prepareCreateOrder: PrepareCreateOrder,
  onCreateOrderSuccess?: (result: CreateOrderResult) => void,
  copyOrder?: CopiedOrder,
): Observable<CreateOrderResult> =>
  defer(() => {
    if (copyOrder) {
      request.copyType = 'follow';
      request.copyFrom = copyOrder.id;
    }
    return prepareCreateOrder(request, orderType);
  }).pipe(
    take(1),
    switchMap((mayCreate) => {
      if (!mayCreate) throw PREPARE_REFUSED;
      return tradeAPI.createOrderObservable(request, null);
    }),
    map((result) => {
      // A missing result means that nothing was sent: no user is signed in, or the key was deleted.
      if (!result) throw ErrorGenerate.generateError(-401, 'UnAuthorized');
      return result;
    }),
    catchError((error: unknown) => {
      if (!isShownByCaller(error, request, orderType)) {
        const { market } = tradeAPI.getInnerApiKeyInfo();
        processCreateOrderError(orderType, error, baseDisplay, quote, theme, $st, market);
      }
      throw error;
    }),
    tap((result) => {
      toast($st('trade_create_order_success'));
      onCreateOrderSuccess?.(result);
      DeviceEventEmitter.emit(EventEmitterKey.tradeOrderOperation);
      Keyboard.dismiss();
    }),
  );

/** Like `createOrder`, but first asks users whose bots are followed for a note. */
const createOrderAndCheckFillNote = (
  request: CreateOrderRequest,
  baseDisplay: string,
  quote: string,
  orderType: ExchangeOrderType,
  tradeAPI: TradeAPIImpl,
  theme: ThemeData,
  $st: Str,
  prepareCreateOrder: PrepareCreateOrder,
  onCreateOrderSuccess?: (result: CreateOrderResult) => void,
  copyOrder?: CopiedOrder,
  publisherList?: readonly Publisher[],
  userId?: string,
  getTotalAssetUSD?: TotalAssetQuery,
): Observable<CreateOrderResult> => {
  const { investment, pricingPair } = investmentForNote(request, orderType) ?? {};
  return askForCreationNote({
    $st,
    theme,
    publisherList,
    userId,
    investment,
    getTotalAssetUSD,
    showsProgressAfterwards: true,
    pricingPair,
  }).pipe(
    switchMap((note) => {
      request.note = note;
      return createOrder(
        request,
        baseDisplay,
        quote,
        orderType,
        tradeAPI,
        theme,
        $st,
        prepareCreateOrder,
        onCreateOrderSuccess,
        copyOrder,
      );
    }),
  );
};

export const OrderCreator = { createOrder, createOrderAndCheckFillNote, processCreateOrderError };
