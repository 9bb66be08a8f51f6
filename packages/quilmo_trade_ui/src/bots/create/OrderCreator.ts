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
import { Keyboard } from 'react-native';
import { catchError, defer, map, type Observable, switchMap, take, tap } from 'rxjs';
import { toast } from '../../kit/feedback/toast';
import { orderCreated } from '../events/botEvents';
import { investmentForNote } from '../note/investmentForNote';
import { askForCreationNote, type Publisher, type TotalAssetQuery } from '../note/notePrompt';
import type { CopiedOrder, PrepareCreateOrder } from './BaseTradingProps';
import { processCreateOrderError } from './processCreateOrderError';

const PREPARE_REFUSED = { code: -100001, message: 'prepare not success' };

/**
 * Whether the form itself reacts to a suspended market. The forms of spot grids do: they ask the
 * user, and may send the request again.
 */
const asksWhenSuspended = (orderType: ExchangeOrderType) =>
  isGridOrderType(orderType) && orderType !== ExchangeOrderType.gridFuture;

export const isMarketSuspended = (error: unknown): boolean => {
  const { code } = readCreateOrderError(error);
  // After a server failure the bot may exist, whatever error code the response has. Returning false
  // keeps the forms from sending the request again.
  return !isAnswerLost(error) && (code === -49 || code === -50004);
};

const isShownByCaller = (
  error: unknown,
  { ignore_state }: CreateOrderRequest,
  orderType: ExchangeOrderType,
) =>
  readCreateOrderError(error).code === PREPARE_REFUSED.code ||
  // When the market is suspended, the form asks the user whether to continue. `ignore_state` means
  // that the user has already agreed: the form doesn't ask again, so the error is shown here.
  (isMarketSuspended(error) && !ignore_state && asksWhenSuspended(orderType));

/**
 * Sends the request that creates a bot or an order, once for each subscription. Shows the success
 * or the error, and emits it to the form as well.
 */
const createOrder = (
  request: CreateOrderRequest,
  /** `baseDisplay` and `quote` are the coins' names for messages to the user. */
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
      // A missing result means that nothing was sent: no user is signed in, or the API key was
      // deleted.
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
      orderCreated.emit();
      Keyboard.dismiss();
    }),
  );

/**
 * Like `createOrder`, but users whose bots are followed by others are first asked for a note about
 * the new bot.
 */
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
    publisherList,
    userId,
    investment,
    getTotalAssetUSD,
    showsProgressAfterwards: true,
    pricingPair,
  }).pipe(
    switchMap((note) =>
      createOrder(
        { ...request, note },
        baseDisplay,
        quote,
        orderType,
        tradeAPI,
        theme,
        $st,
        prepareCreateOrder,
        onCreateOrderSuccess,
        copyOrder,
      ),
    ),
  );
};

export const OrderCreator = { createOrder, createOrderAndCheckFillNote, processCreateOrderError };
