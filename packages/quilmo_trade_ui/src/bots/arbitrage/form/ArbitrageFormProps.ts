/*
 * Types the props that the arbitrage creation forms share: a part of the general trading props,
 * the futures API, and functions that fetch the spot pairs and the order books, which the forms'
 * processors work from.
 */
import type { ExchangeSymbol, FutureAPIImp } from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';
import type { OrderCardHost } from '../../card/OrderCardProps';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export type SymbolDataQuery = () => Observable<
  { symbolMap?: ReadonlyMap<string, ExchangeSymbol> } | undefined
>;

export interface ArbitrageFormProps
  extends Pick<
    BaseTradingProps,
    | 'tradeAPI'
    | 'prepareCreateOrder'
    | 'onCreateOrderSuccess'
    | 'exchangeOrder'
    | 'publisherList'
    | 'userId'
    | 'getTotalAssetUSD'
  > {
  futureAPI: FutureAPIImp;
  /** Fetches the pairs of the spot market. The map's keys look like "BTC_USDT". */
  fetchSpotSymbolData: SymbolDataQuery;
  fetchOrderBooks: NonNullable<OrderCardHost['fetchOrderBooks']>;
}
