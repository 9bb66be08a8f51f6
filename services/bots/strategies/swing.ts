import { tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot, SimulatedOrder } from '../ledger';
import type { Ending } from '../strategy';
import { amountFor, buyFor, tradeTowards } from './trading';

export interface SwingPlan {
  readonly base: string;
  readonly quote: string;
  /** The purchase; missing for bots that sell coins which the user already holds. */
  readonly buy?:
    | { readonly at: 'limit'; readonly price: number; readonly amount: number }
    | { readonly at: 'market' }
    /** A market order, once the price has rebounded from its low by this share. */
    | { readonly at: 'rebound'; readonly trigger: number; readonly rebound: number }
    | undefined;
  /** Missing for bots that only buy. */
  readonly sell?:
    | {
        /** 0: the bot follows the price from the start. */
        readonly trigger: number;
        /** The trailing distance: the bot sells once the price is this share below its high. */
        readonly trailing: number;
        /** 0 for none. */
        readonly lossStop: number;
      }
    | undefined;
}

const states = {
  buying: 'state_market_buying',
  waiting: 'state_check_trigger_price',
  trailing: 'state_stop_price_test',
  done: 'state_clear_strategy',
} as const;

/** One purchase, and one sale of all that was bought: what trailing bots and smart trades do. */
export function planSwing(plan: SwingPlan, ledger: BotLedger) {
  const { base, quote, buy, sell } = plan;
  let phase: keyof typeof states = buy ? 'buying' : 'waiting';
  let high: number | undefined;
  let low: number | undefined;
  let bought: SimulatedOrder | undefined;
  let sold: SimulatedOrder | undefined;
  let startedAt = 0;

  function purchase(price: number, snapshot: MarketSnapshot): SimulatedOrder | undefined {
    if (buy?.at === 'limit') {
      if (price > buy.price) return undefined;
      const amount = Math.min(buy.amount, amountFor(ledger, ledger.held(quote), price));
      const order = { side: 'buy', type: 'limit', base, quote, price, amount } as const;
      return ledger.trade(order, snapshot.now);
    }
    if (buy?.at === 'rebound') {
      if (low === undefined && price > buy.trigger) return undefined;
      low = Math.min(low ?? price, price);
      if (price < low * (1 + buy.rebound)) return undefined;
    }
    return buyFor(ledger, plan, ledger.held(quote), snapshot);
  }

  function shouldSell(price: number): boolean {
    if (!sell) return true;
    if (sell.lossStop > 0 && price <= sell.lossStop) return true;
    if (phase === 'waiting' && price < sell.trigger) return false;
    phase = 'trailing';
    high = Math.max(high ?? price, price);
    return sell.trailing === 0 || price <= high * (1 - sell.trailing);
  }

  const sellAll = (snapshot: MarketSnapshot): void => {
    sold = tradeTowards(ledger, plan, 0, snapshot) ?? sold;
  };

  return {
    state: () => states[phase],
    high: () => high,
    low: () => low,
    bought: () => bought,
    sold: () => sold,
    sellAll: sellAll,
    /** Sale less purchase; coins that were not bought count at the trigger price. */
    profit(): number {
      if (!sold) return 0;
      const cost = bought
        ? bought.price * bought.amount + bought.fee
        : (sell?.trigger ?? 0) * sold.amount;
      return tidy(sold.price * sold.amount - sold.fee - cost);
    },

    /** The limit order that waits for its price, while it does. */
    openOrders(): SimulatedOrder[] {
      if (buy?.at !== 'limit' || phase !== 'buying' || startedAt === 0) return [];
      const order = { side: 'buy', type: 'limit', base, quote, fee: 0, tag: null } as const;
      const { price, amount } = buy;
      return [{ ...order, id: `${ledger.botId}-buy`, price, amount, placedAt: startedAt }];
    },

    run(snapshot: MarketSnapshot): Ending | undefined {
      startedAt ||= snapshot.now;
      const price = snapshot.price(base, quote);
      if (phase === 'buying') {
        bought = purchase(price, snapshot);
        if (!bought) return undefined;
        phase = 'waiting';
        if (sell) return undefined;
      }
      if (!shouldSell(price)) return undefined;
      if (sell) sellAll(snapshot);
      phase = 'done';
      const stopped = sell !== undefined && sell.lossStop > 0 && price <= sell.lossStop;
      return { reason: stopped ? 'loss_stop' : 'profit_stop', convert: false, status: 'closed' };
    },
  };
}

export type Swing = ReturnType<typeof planSwing>;
