import {
  type ExchangeOrderSide,
  type ExchangeSymbol,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import {
  MarketTradingProcessor,
  type MarketTradingUserParams,
} from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { askWhich } from '../../kit/dialogs/ask';
import { ProgressHUD } from '../../kit/feedback/ProgressHUD';

/** A market order may take what the book holds within this share of the price. */
const OFFSET_RATE = 0.1;

export type MarketTradeType = MarketTradingUserParams['tradeType'];

/** Whether an order would eat its way through the book. Without a book nobody can tell: false. */
export const isBeyondBook = (
  symbol: Pick<ExchangeSymbol, 'base' | 'quote'>,
  price: number,
  side: ExchangeOrderSide,
  tradeAPI: Pick<TradeAPIImpl, 'getDepthDataObservable'>,
  quantity: string,
  tradeType: MarketTradeType,
): Observable<boolean> =>
  MarketTradingProcessor.queryWarningMaxAmount(symbol, price, OFFSET_RATE, side, tradeAPI).pipe(
    map(({ maxAmount }) => {
      const amount = new SafeDecimal(quantity);
      return (tradeType === 'cost' ? amount.div(price) : amount).greaterThan(maxAmount);
    }),
    catchError((failure: unknown) => {
      console.debug('order book before a market order', failure);
      return of(false);
    }),
  );

/**
 * Asks before a market order that the book can't take without moving the price far. Emits whether
 * to go on. The caller shows the progress, which makes room for the question.
 */
export const CheckMarketTradingCost = (
  symbol: Pick<ExchangeSymbol, 'base' | 'quote'>,
  price: number,
  side: ExchangeOrderSide,
  tradeAPI: Pick<TradeAPIImpl, 'getDepthDataObservable'>,
  quantity: string,
  tradeType: MarketTradeType,
  theme: ThemeData,
  $st: Str,
): Observable<boolean> =>
  isBeyondBook(symbol, price, side, tradeAPI, quantity, tradeType).pipe(
    switchMap((isBig) => {
      if (!isBig) return of(true);
      ProgressHUD.dismiss();
      return askWhich({
        theme,
        title: $st('market_trading_big_amount_warning'),
        content: $st('market_trading_big_amount_warning_desc'),
        buttons: [
          { text: $st('still_continue'), answer: true },
          { text: $st('create_order_repeat'), answer: false },
        ],
        whenClosed: false,
      }).pipe(tap((goesOn) => goesOn && ProgressHUD.show()));
    }),
  );
