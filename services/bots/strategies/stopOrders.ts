/*
 * Checks the data of two kinds of stop order, reduces both to one StopOrder and runs it as a bot
 * that makes a single trade. The work happens in the opening steps: wait for the trigger, then for
 * a price at which the order fills, then trade. Two variables, triggeredAt and filled, carry the
 * progress to openOrders and data. After the opening, the first run ends the bot.
 */
import { amount, decimalText, positiveAmount } from '../../core/amounts';
import { oneOf, optional, record } from '../../core/shapes';
import type { BotLedger, MarketSnapshot, Side, SimulatedOrder } from '../ledger';
import type { ClientClock, Draft, DraftRequest, Step, Strategy } from '../strategy';
import { amountFor, hasReached } from './trading';

const readStopLimit = record({
  side: oneOf('buy', 'sell'),
  stop: positiveAmount,
  limit: positiveAmount,
  amount: positiveAmount,
  /**
   * The price at the time when the user sent the order. It shows whether the price has to rise or
   * to fall to reach `stop`.
   */
  placed: positiveAmount,
});

const readStopLimitPro = record({
  type: oneOf('limit', 'market'),
  side: oneOf('buy', 'sell'),
  condition: positiveAmount,
  condition_direction: readDirection,
  price: positiveAmount,
  amount: optional(positiveAmount),
  quantity: optional(positiveAmount),
});

/**
 * This has to stay a hoisted function declaration, because `readStopLimitPro` above uses it while
 * the module loads.
 */
function readDirection(value: unknown, name: string): 1 | -1 {
  return oneOf(1, -1)(amount(value, name), name);
}

interface StopOrder {
  readonly base: string;
  readonly quote: string;
  readonly side: Side;
  readonly type: 'limit' | 'market';
  readonly trigger: number;
  readonly direction: 1 | -1;
  /**
   * The limit price. A market order fills without looking at it, but it still sets the reserved
   * funds and the invested amount.
   */
  readonly price: number;
  readonly amount: number;
  data(filled: SimulatedOrder | undefined, triggeredAt: number | null): Record<string, unknown>;
}

/** A bot that sends an order to the exchange when the price has reached the trigger. */
function draftStopOrder(order: StopOrder): Draft {
  const { base, quote, side, price, amount } = order;
  // A purchase of 2 coins at 50 reserves 100 quote coins, with nothing on top for the fee; a sale
  // reserves the 2 base coins.
  return {
    initialFunds: side === 'buy' ? { [quote]: price * amount } : { [base]: amount },
    start: (ledger) => runStopOrder(order, ledger),
  };
}

function runStopOrder(order: StopOrder, ledger: BotLedger): Strategy {
  const { base, quote, side, type, price: limit, amount } = order;
  let triggeredAt: number | undefined;
  let filled: SimulatedOrder | undefined;
  const isFillable = ({ price }: MarketSnapshot): boolean =>
    type === 'market' || hasReached(price(base, quote), limit, side === 'sell' ? 1 : -1);

  const opening: Step[] = [
    { name: 'prepare' },
    { name: 'validate' },
    { name: 'lock_currency' },
    {
      name: 'condition_lock',
      until: ({ price }) => hasReached(price(base, quote), order.trigger, order.direction),
      work({ now }) {
        triggeredAt = now;
      },
    },
    { name: 'create_order' },
    {
      name: 'checking',
      until: isFillable,
      work(snapshot) {
        // When the market price is better than the limit, the order is filled at the market price.
        const price = snapshot.price(base, quote);
        // The fee has to come out of the reserved coins, so a purchase can shrink: with 100 quote
        // coins, a price of 50 and a fee rate of 0.001, an order for 2 coins buys 1.99800199. At a
        // price of 40 the ordered amount is the cap.
        const affordable = amountFor(ledger, ledger.held(quote), price);
        const tradedAmount = side === 'buy' ? Math.min(amount, affordable) : amount;
        const trade = { side, type, base, quote, price, amount: tradedAmount };
        filled = ledger.trade(trade, snapshot.now);
      },
    },
  ];
  return {
    earnCoin: quote,
    opening,
    closing: () => [{ name: 'destroy_order' }, { name: 'unlock_currency' }],
    // Relies on the opening being complete: it reports the order as closed without looking at
    // `filled`.
    run: () => ({ reason: 'closed', convert: false, status: 'closed' }),
    invested: () => limit * amount,
    // The order is open from the trigger until the trade; before and after that the list is empty.
    openOrders: () =>
      triggeredAt === undefined || filled
        ? []
        : [
            {
              id: `${ledger.botId}-order`,
              side,
              type,
              base,
              quote,
              price: limit,
              amount,
              fee: 0,
              tag: null,
              placedAt: triggeredAt,
            },
          ],
    data: ({ clientTime }: ClientClock) =>
      order.data(filled, triggeredAt === undefined ? null : clientTime(triggeredAt)),
  };
}

export function draftStopLimit({ base, quote, data }: DraftRequest): Draft {
  const { side, stop, limit, amount, placed } = readStopLimit(data, 'kv_order_data');
  // With `placed` at 100, a stop of 110 waits for a rise and one of 90 for a fall. An equal stop
  // counts as a rise.
  return draftStopOrder({
    base,
    quote,
    side,
    type: 'limit',
    trigger: stop,
    direction: stop >= placed ? 1 : -1,
    price: limit,
    amount,
    data: (filled) => ({
      side,
      stop: decimalText(stop),
      limit: decimalText(limit),
      amount: decimalText(amount),
      filled: decimalText(filled?.amount ?? 0),
    }),
  });
}

export function draftStopLimitPro({ base, quote, data }: DraftRequest): Draft {
  const params = readStopLimitPro(data, 'kv_order_data');
  const { side, type, condition, condition_direction: direction, price } = params;
  // `amount` is in base coins and wins when both are given; `quantity` is in quote coins, so 200
  // at a price of 50 gives 4.
  const volume = params.amount ?? (params.quantity ?? 0) / price;
  return draftStopOrder({
    base,
    quote,
    side,
    type,
    trigger: condition,
    direction,
    price,
    amount: volume,
    data: (filled, triggeredAt) => ({
      side,
      type,
      condition: decimalText(condition),
      condition_direction: String(direction),
      trigger_time: triggeredAt,
      price: decimalText(price),
      amount: decimalText(volume),
      filled: decimalText(filled?.amount ?? 0),
      cost: decimalText((filled?.amount ?? 0) * (filled?.price ?? 0)),
      fee: decimalText(filled?.fee ?? 0),
      average: decimalText(filled?.price ?? 0),
    }),
  });
}
