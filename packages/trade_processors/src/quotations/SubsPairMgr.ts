import { ExchangeID } from '@kestrelvane/trade_lib';
import { RefWrapper } from './RefWrapper';
import type { SubscribeEventType } from './SubscribeEventType';
import type { QuotationSubscription, SendSubscriptions, SubscribePair } from './subscriptions';

type SubscriptionEntry = Required<SubscribePair>;

/**
 * The operator's own markets. A subscription to one of them as a whole is repeated with every
 * change of the list.
 */
const OPERATOR_MARKETS = [ExchangeID.QUILMOV2, ExchangeID.QUILMO_SWAP];

/** What a channel is subscribed to. The service hears of it only when the first comes or the last goes. */
export class SubsPairMgr {
  readonly subscribeTickerPair = new Map<string, RefWrapper<SubscriptionEntry>>();

  constructor(
    readonly type: SubscribeEventType,
    readonly send: SendSubscriptions,
  ) {}

  getKey({ market, base, quote, interval }: SubscribePair): string {
    const name = base && quote ? `${market}${base}/${quote}` : market;
    if (!interval) return name;
    return base && quote ? `${name}_${interval}` : `${market}${market}_${interval}`;
  }

  addSubscribePair(pairs: readonly SubscribePair[]): void {
    let hasNew = false;
    let wholeMarket: string | undefined;
    for (const pair of pairs) {
      const key = this.getKey(pair);
      const held = this.subscribeTickerPair.get(key);
      if (held) {
        held.add();
        continue;
      }
      const { market, base, quote, interval = '' } = pair;
      const isPair = !!base && !!quote;
      if (!isPair) wholeMarket = market;
      const entry = isPair
        ? { market, base, quote, interval }
        : { market, base: market, quote: market, interval };
      this.subscribeTickerPair.set(key, new RefWrapper(entry));
      hasNew = true;
    }
    if (!hasNew) return;
    this.send(this.type, wholeMarket ? [{ exchange: wholeMarket }] : this.fullList());
  }

  removeSubscribePair(pairs: readonly SubscribePair[]): void {
    let hasGone = false;
    for (const pair of pairs) {
      const key = this.getKey(pair);
      const held = this.subscribeTickerPair.get(key);
      if (!held) continue;
      held.delete();
      if (held.count > 0) continue;
      this.subscribeTickerPair.delete(key);
      hasGone = true;
    }
    // An operator's market alone would leave the service with the pairs that have gone.
    if (hasGone) this.send(this.type, this.getSubscribePair());
  }

  /** All subscriptions of the channel. For the service they replace the former ones. */
  getSubscribePair(): QuotationSubscription[] {
    return [...this.operatorMarkets(), ...this.fullList()];
  }

  private operatorMarkets(): QuotationSubscription[] {
    return OPERATOR_MARKETS.filter((exchange) => this.subscribeTickerPair.has(exchange)).map(
      (exchange) => ({ exchange }),
    );
  }

  private fullList(): QuotationSubscription[] {
    return [...this.subscribeTickerPair.values()].map(({ value }) => ({
      base: value.base,
      quote: value.quote,
      exchange: value.market,
      interval: value.interval,
    }));
  }
}
