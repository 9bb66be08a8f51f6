import { ExchangeID } from '@kestrelvane/trade_lib';
import { RefWrapper } from './RefWrapper';
import type { SubscribeEventType } from './SubscribeEventType';
import type { QuotationSubscription, SendSubscriptions, SubscribePair } from './subscriptions';

type SubscriptionEntry = Required<SubscribePair>;

/**
 * The operator's own markets. `getSubscribePair` lists a subscription to one of them twice: as
 * `{ exchange }`, and with the market's id as `base` and `quote`, like that of any other market.
 */
const MARKETS_SENT_IN_BOTH_FORMS = [ExchangeID.QUILMOV2, ExchangeID.QUILMO_SWAP];

/**
 * Counts the subscribers of each pair in a channel. The service is only notified when a pair gets its
 * first subscriber or loses its last one.
 */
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
    let hasNewPair = false;
    let wholeMarket: string | undefined;
    for (const pair of pairs) {
      const key = this.getKey(pair);
      const existing = this.subscribeTickerPair.get(key);
      if (existing) {
        existing.add();
        continue;
      }
      const { market, base, quote, interval = '' } = pair;
      const isPair = !!base && !!quote;
      if (!isPair) wholeMarket = market;
      const entry = isPair
        ? { market, base, quote, interval }
        : { market, base: market, quote: market, interval };
      this.subscribeTickerPair.set(key, new RefWrapper(entry));
      hasNewPair = true;
    }
    if (!hasNewPair) return;
    // The service adds a lone `{ exchange }` to the earlier list. Any other list replaces it.
    this.send(this.type, wholeMarket ? [{ exchange: wholeMarket }] : this.fullList());
  }

  removeSubscribePair(pairs: readonly SubscribePair[]): void {
    let hasRemovedPair = false;
    for (const pair of pairs) {
      const key = this.getKey(pair);
      const existing = this.subscribeTickerPair.get(key);
      if (!existing) continue;
      existing.delete();
      if (existing.count > 0) continue;
      this.subscribeTickerPair.delete(key);
      hasRemovedPair = true;
    }
    // Sends the complete list after a removal: the service forgets a pair only when a new list
    // lacks it.
    if (hasRemovedPair) this.send(this.type, this.getSubscribePair());
  }

  /** All subscriptions of the channel. The service replaces the earlier ones with this list. */
  getSubscribePair(): QuotationSubscription[] {
    const operatorMarkets = MARKETS_SENT_IN_BOTH_FORMS.filter((exchange) =>
      this.subscribeTickerPair.has(exchange),
    );
    return [...operatorMarkets.map((exchange) => ({ exchange })), ...this.fullList()];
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
