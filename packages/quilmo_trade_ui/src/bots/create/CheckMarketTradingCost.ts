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

/**
 * A market order may use the offers in the order book whose price differs by up to this fraction
 * from the latest price.
 */
const MAX_PRICE_OFFSET = 0.1;

export type MarketTradeType = MarketTradingUserParams['tradeType'];

interface MarketOrder {
  symbol: Pick<ExchangeSymbol, 'base' | 'quote'>;
  price: number;
  side: ExchangeOrderSide;
  quantity: string;
  /** Decides what `quantity` counts: quote coins for "cost", otherwise base coins. */
  tradeType: MarketTradeType;
}

/**
 * Whether a market order is bigger than all offers near the latest price together. Emits false when
 * the order book can't be loaded.
 */
export const exceedsBookDepth = (
  { symbol, price, side, quantity, tradeType }: MarketOrder,
  tradeAPI: Pick<TradeAPIImpl, 'getDepthDataObservable'>,
): Observable<boolean> =>
  MarketTradingProcessor.queryWarningMaxAmount(
    symbol,
    price,
    MAX_PRICE_OFFSET,
    side,
    tradeAPI,
  ).pipe(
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
 * Asks for a confirmation before a market order that would move the price far. Emits whether to
 * place the order. The caller shows a progress indicator, which is hidden while the dialog is open.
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
  exceedsBookDepth({ symbol, price, side, quantity, tradeType }, tradeAPI).pipe(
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
      }).pipe(
        tap((isConfirmed) => {
          if (isConfirmed) ProgressHUD.show();
        }),
      );
    }),
  );
