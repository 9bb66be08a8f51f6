import { tidy } from '../../core/amounts';
import type { BotLedger, MarketSnapshot, SimulatedOrder } from '../ledger';
import type { Ending } from '../strategy';
import { amountFor, buyFor, tradeTowards } from './trading';

export interface SwingPlan {
  readonly base: string;
  readonly quote: string;
  /** How the bot buys; missing for bots that only sell the user's coins. */
  readonly buy?:
    | { readonly at: 'limit'; readonly price: number; readonly amount: number }
    | { readonly at: 'market' }
    /** Buys at the market price after a rise of `rebound` from the lowest price: 0.05 is 5 %. */
    | { readonly at: 'rebound'; readonly trigger: number; readonly rebound: number }
    | undefined;
  /** How the bot sells; missing for bots that only buy. */
  readonly sell?:
    | {
        /**
         * The price that must be reached before the bot follows the highest price; 0: it does so
         * from the start.
         */
        readonly trigger: number;
        /** The bot sells after a fall of this fraction from the highest price: 0.05 is 5 %. */
        readonly trailing: number;
        /** The stop-loss price; 0 when none is set. */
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

/**
 * Runs a bot that buys once and later sells everything, such as a trailing bot or a smart trade.
 */
export function createSwing(plan: SwingPlan, ledger: BotLedger) {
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
    return buyFor(ledger, plan, { spending: ledger.held(quote) }, snapshot);
  }

  /** Follows the highest price. Returns the reason when the bot has to sell now. */
  function followPrice(price: number): 'loss_stop' | 'profit_stop' | undefined {
    if (!sell) return 'profit_stop';
    if (sell.lossStop > 0 && price <= sell.lossStop) return 'loss_stop';
    if (phase === 'waiting' && price < sell.trigger) return undefined;
    phase = 'trailing';
    high = Math.max(high ?? price, price);
    return price <= high * (1 - sell.trailing) ? 'profit_stop' : undefined;
  }

  const sellAll = (snapshot: MarketSnapshot): void => {
    sold = tradeTowards(ledger, plan, { target: 0 }, snapshot) ?? sold;
  };

  return {
    state: () => states[phase],
    high: () => high,
    low: () => low,
    bought: () => bought,
    sold: () => sold,
    sellAll,
    /**
     * The profit after fees. For coins that the user already had, the trigger price counts as the
     * purchase price.
     */
    profit(): number {
      if (!sold) return 0;
      const cost = bought
        ? bought.price * bought.amount + bought.fee
        : (sell?.trigger ?? 0) * sold.amount;
      return tidy(sold.price * sold.amount - sold.fee - cost);
    },

    /** The open orders: only the limit order of the purchase, until it fills. */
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
      const reason = followPrice(price);
      if (!reason) return undefined;
      if (sell) sellAll(snapshot);
      phase = 'done';
      return { reason, convert: false, status: 'closed' };
    },
  };
}

export type Swing = ReturnType<typeof createSwing>;
