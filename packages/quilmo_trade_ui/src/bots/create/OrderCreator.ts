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
import { investmentForNote } from '../note/investmentForNote';
import {
  AlertIfUserNeedSubmitText,
  type Publisher,
  type TotalAssetQuery,
} from '../note/notePrompt';
import type { CopiedOrder, PrepareCreateOrder } from './BaseTradingProps';
import { processCreateOrderError } from './processCreateOrderError';

const PREPARE_REFUSED = { code: -100001, message: 'prepare not success' };

/** The forms of grids on a spot market ask what to do when it is suspended, and may send again. */
const asksWhenSuspended = (orderType: ExchangeOrderType) =>
  isGridOrderType(orderType) && orderType !== ExchangeOrderType.gridFuture;

export const isMarketSuspended = (error: unknown): boolean => {
  const { code } = readCreateOrderError(error);
  // A server that broke down may have created the bot, whatever its answer says.
  return !isAnswerLost(error) && (code === -49 || code === -50004);
};

const isShownByCaller = (
  error: unknown,
  { ignore_state }: CreateOrderRequest,
  orderType: ExchangeOrderType,
) =>
  readCreateOrderError(error).code === PREPARE_REFUSED.code ||
  // A user who has chosen to go on isn't asked a second time, but the refusal is still shown.
  (isMarketSuspended(error) && !ignore_state && asksWhenSuspended(orderType));

/**
 * The last step of every creation form. Each subscription sends the request once. Success and
 * failure are shown here; the failure reaches the caller too.
 */
const createOrder = (
  request: CreateOrderRequest,
  /** The pair as the user sees it. */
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
      // Nobody is signed in, or the key has left the vault: nothing was sent.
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

/** The same, after a publishing user has been asked for a note. */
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
  return AlertIfUserNeedSubmitText(
    $st,
    theme,
    publisherList,
    userId,
    investment,
    getTotalAssetUSD,
    true,
    true,
    pricingPair,
  ).pipe(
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
