import type { CreateOrderRequest, CreateOrderResult, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { withProgress } from '../../kit/feedback/withProgress';
import type { BaseTradingProps } from './BaseTradingProps';
import { OrderCreator } from './OrderCreator';

/** A pair by the names that the user knows. */
type NamedPair = Pick<ExchangeSymbol, 'baseDisplay' | 'quote'>;

/** What the way to a new bot takes of a form. */
type CreatingForm = Omit<BaseTradingProps, 'market' | 'symbol' | 'ticker' | 'balance'> & {
  symbol: NamedPair;
};

const orderOf = (
  form: CreatingForm,
  request: CreateOrderRequest,
  { baseDisplay, quote }: NamedPair,
) =>
  [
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
  ] as const;

/** Sends what a form asks for. The pair is another one than the form's where a bot trades mBTC. */
export const createBot = (
  form: CreatingForm,
  request: CreateOrderRequest,
  pair: NamedPair = form.symbol,
): Observable<CreateOrderResult> => OrderCreator.createOrder(...orderOf(form, request, pair));

/** The same, after a publishing user has been asked for a note. Emits true for a new bot. */
export const createBotWithNote = (
  form: CreatingForm,
  request: CreateOrderRequest,
  pair: NamedPair = form.symbol,
): Observable<boolean> =>
  withProgress(() =>
    OrderCreator.createOrderAndCheckFillNote(
      ...orderOf(form, request, pair),
      form.publisherList,
      form.userId,
      form.getTotalAssetUSD,
    ),
  ).pipe(map(() => true));
