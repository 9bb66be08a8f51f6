/*
 * Decides in two stages whether a stopped grid can run again. It loads the pair, the price and the
 * balances, checks the grid's parameters locally, and only then asks the service which coins the
 * grid needs. An error in any of these steps becomes a failed result with a text, so subscribers
 * get a result and not a stream error.
 */
import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { failureText } from '../errors/failureText';
import { GridUtils } from '../grids/GridUtils';
import { NumberTradeUtils } from '../shared/NumberTradeUtils';
import { SimpleTrading } from '../spot/SimpleTrading';
import { notRestorable, type RestoreCheckResult, toCheckResult } from './restoreCheck';
import { queryRetryCommonParams, type RestoreAPI, type TradeBalanceSource } from './restoreParams';

/**
 * Checks whether a stopped grid can be created again. It may lack some coins if the bot can buy or
 * sell first: then the message says so.
 */
export function checkGridOrderRestore(
  order: ExchangeOrder,
  tradeApi: RestoreAPI,
  balances: TradeBalanceSource,
  $st: Str,
  market: string,
): Observable<RestoreCheckResult> {
  const grid = order.exchangeGridOrder;
  // Refuses without a message and before any request is sent.
  if (!grid?.canRetry || !order.exchange) return notRestorable();
  const { high, low, amount, number, stop } = grid;
  return queryRetryCommonParams(order, tradeApi, balances).pipe(
    switchMap(({ symbol, ticker, baseBalance, quoteBalance }) => {
      // Uses the lowest price, where a minimum cost takes the most coins: 10 USDT are 0.0005 BTC
      // at 20,000, but about 0.00033 at 30,000. Rounding up keeps the result from falling below
      // the minimum.
      const minVolume = NumberTradeUtils.toAmountNumBySymbol(
        tradeApi,
        SimpleTrading.getMinAmount(symbol, low),
        symbol,
        SafeDecimal.ROUND_UP,
      );
      const validationError = GridUtils.checkBalanceEnoughRequest(
        high,
        low,
        amount,
        number,
        baseBalance,
        quoteBalance,
        $st,
        stop,
        minVolume,
      );
      // Ends here, so the service isn't asked about a grid that has already failed.
      if (validationError) return of(toCheckResult(validationError));
      return GridUtils.checkGridBalance(
        symbol,
        baseBalance,
        quoteBalance,
        high,
        low,
        amount,
        number,
        tradeApi,
        market,
      ).pipe(
        map((need) => {
          const { canCreate, error, needBalance, balanceMsg } =
            GridUtils.processCheckGridBalanceResult(
              need,
              symbol,
              baseBalance,
              quoteBalance,
              tradeApi,
              $st,
              ticker?.latest,
            );
          // A lack of coins that the bot can trade for is no failure: the result stays true and
          // the message names the trade, such as a purchase of 0.5000 BTC.
          if (!canCreate) return { result: false, msg: error };
          return needBalance ? { result: true, msg: balanceMsg } : { result: true };
        }),
      );
    }),
    catchError((failure) => of({ result: false, msg: failureText(failure, $st) })),
  );
}
