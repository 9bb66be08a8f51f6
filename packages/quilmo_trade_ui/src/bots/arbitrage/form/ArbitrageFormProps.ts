import type { ExchangeSymbol, FutureAPIImp } from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';
import type { OrderCardHost } from '../../card/OrderCardProps';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

/** Asks for the pairs of a market. */
export type SymbolDataQuery = () => Observable<
  { symbolMap?: ReadonlyMap<string, ExchangeSymbol> } | undefined
>;

/** What the forms of both kinds of arbitrage bots are given. */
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
  /** By "BTC_USDT". */
  fetchSpotSymbolData: SymbolDataQuery;
  fetchOrderBooks: NonNullable<OrderCardHost['fetchOrderBooks']>;
}
