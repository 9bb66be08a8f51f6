import type { CreateOrderRequest, CreateOrderResult, ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';
import type { BaseTradingProps } from './BaseTradingProps';
import { OrderCreator } from './OrderCreator';

/** Sends what a form asks for. The pair is another one than the form's where a bot trades mBTC. */
export const createBot = (
  form: BaseTradingProps,
  request: CreateOrderRequest,
  { baseDisplay, quote }: Pick<ExchangeSymbol, 'baseDisplay' | 'quote'> = form.symbol,
): Observable<CreateOrderResult> =>
  OrderCreator.createOrder(
    request,
    baseDisplay,
    quote,
    form.orderType,
    form.tradeAPI,
    form.themeData,
    form.$st,
    form.prepareCreateOrder,
    form.onCreateOrderSuccess,
    form.exchangeOrder,
  );

/** The same, after a publishing user has been asked for a note. */
export const createBotWithNote = (
  form: BaseTradingProps,
  request: CreateOrderRequest,
): Observable<CreateOrderResult> =>
  OrderCreator.createOrderAndCheckFillNote(
    request,
    form.symbol.baseDisplay,
    form.symbol.quote,
    form.orderType,
    form.tradeAPI,
    form.themeData,
    form.$st,
    form.prepareCreateOrder,
    form.onCreateOrderSuccess,
    form.exchangeOrder,
    form.publisherList,
    form.userId,
    form.getTotalAssetUSD,
  );
