import type { CreateOrderRequest, CreateOrderResult, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import { withProgress } from '../../kit/feedback/withProgress';
import type { BaseTradingProps } from './BaseTradingProps';
import { OrderCreator } from './OrderCreator';

/** The coins' names for messages to the user. */
type NamedPair = Pick<ExchangeSymbol, 'baseDisplay' | 'quote'>;

type CreatingForm = Omit<BaseTradingProps, 'market' | 'symbol' | 'ticker' | 'balance'> & {
  symbol: NamedPair;
};

/** The positional arguments of `OrderCreator.createOrder`. */
const createOrderArguments = (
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

/**
 * Creates the bot that a form describes. `pair` differs from the form's pair when the bot trades
 * thousandths of a bitcoin (mBTC) instead.
 */
export const createBot = (
  form: CreatingForm,
  request: CreateOrderRequest,
  pair: NamedPair = form.symbol,
): Observable<CreateOrderResult> =>
  OrderCreator.createOrder(...createOrderArguments(form, request, pair));

/**
 * Like `createBot`, but users whose bots are followed by others are first asked for a note about
 * the new bot. Emits true for a new bot.
 */
export const createBotWithNote = (
  form: CreatingForm,
  request: CreateOrderRequest,
  pair: NamedPair = form.symbol,
): Observable<boolean> =>
  withProgress(() =>
    OrderCreator.createOrderAndCheckFillNote(
      ...createOrderArguments(form, request, pair),
      form.publisherList,
      form.userId,
      form.getTotalAssetUSD,
    ),
  ).pipe(map(() => true));
