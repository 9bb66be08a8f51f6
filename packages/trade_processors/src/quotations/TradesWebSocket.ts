import { map, type Observable } from 'rxjs';
import { BaseWebSocket } from './BaseWebSocket';
import { CacheData } from './CacheData';
import { SubscribeEventType } from './SubscribeEventType';
import { SubsPairMgr } from './SubsPairMgr';

export interface MarketTrade {
  base: string;
  quote: string;
  /** The pair, like "BTC/USDT"; `symbol` stays empty here. */
  symobol: string;
  side: string;
  /** When the trade took place, in milliseconds since 1970. */
  timestamp: number;
  price: number;
  amount: number;
  fee: number;
  order: string;
  id: string;
  buyerMaker: boolean;
  symbol: string;
}

export interface TradePush {
  /** The exchange's id, such as "binance". */
  e?: string;
  b: string;
  q: string;
  /** The side: "buy" or "sell". */
  d: string;
  t: number;
  p: number | string;
  a: number | string;
}

const readTrade = ({ b, q, d, t, p, a }: TradePush): MarketTrade => ({
  base: b,
  quote: q,
  symobol: `${b.toUpperCase()}/${q.toUpperCase()}`,
  side: d,
  timestamp: t,
  price: Number(p),
  amount: Number(a),
  fee: 0,
  order: '',
  id: '',
  buyerMaker: false,
  symbol: '',
});

/** Identifies a trade by its values, since the service sends no ids. */
const keyOfTrade = ({ symobol, side, timestamp, price, amount }: MarketTrade): string =>
  [symobol, side, timestamp, price, amount].join();

export class TradesWebSocket extends BaseWebSocket {
  readonly tradeCacheData = new CacheData<MarketTrade[]>([]);
  readonly tradePairPoolMgr = new SubsPairMgr(SubscribeEventType.trade, this.send);
  maxCount = 20;

  reconnectWhenWsOpen(): boolean {
    return this.resendSubscriptions(this.tradePairPoolMgr);
  }

  /**
   * Puts pushed trades in front of the list. Whenever subscriptions are sent again, the service may
   * repeat its latest trades, so these replace the listed ones.
   */
  handleTradeData(items: readonly TradePush[]): void {
    const trades = items.filter((item) => this.isSubscribed(item)).map(readTrade);
    if (trades.length === 0) return;
    trades.sort((one, other) => other.timestamp - one.timestamp);
    const pushedKeys = new Set(trades.map(keyOfTrade));
    const listed = this.tradeCacheData.getCacheData();
    const allTrades = [...trades, ...listed.filter((trade) => !pushedKeys.has(keyOfTrade(trade)))];
    this.tradeCacheData.updateCache(allTrades.slice(0, this.maxCount));
  }

  /**
   * Whether a trade's pair has subscribers. Trades that arrive after the user has left a pair must
   * not appear among those of the next one.
   */
  private isSubscribed({ e, b, q }: TradePush): boolean {
    const pool = this.tradePairPoolMgr;
    return !e || pool.subscribeTickerPair.has(pool.getKey({ market: e, base: b, quote: q }));
  }

  /** The newest trades of a pair. A new subscription clears the list for all subscribers. */
  getTradesObservable(
    market: string,
    base: string,
    quote: string,
    maxCount = 20,
  ): Observable<MarketTrade[]> {
    this.maxCount = maxCount;
    const trades = this.tradeCacheData
      .getDataSubject()
      .pipe(
        map((recent) => recent.filter((trade) => trade.base === base && trade.quote === quote)),
      );
    const subscribed = this.withSubscription(
      this.tradePairPoolMgr,
      [{ market, base, quote }],
      trades,
    );
    this.tradeCacheData.updateCache([]);
    return subscribed;
  }
}
