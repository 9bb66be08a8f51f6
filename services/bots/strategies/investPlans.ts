import { decimalText, positiveAmount, tidy } from '../../core/amounts';
import { refuse } from '../../core/reply';
import { oneOf, optional, record } from '../../core/shapes';
import type { BotLedger, MarketSnapshot, Side } from '../ledger';
import { refusal } from '../refusals';
import type { Account, Draft, DraftRequest, Ending, Strategy } from '../strategy';
import { buyFor, tradeTowards } from './trading';

const readPeriodicBuy = record({
  per_volume: positiveAmount,
  interval: positiveAmount,
  side: oneOf('buy'),
});

const readSlices = record({
  total_volume: positiveAmount,
  total_times: positiveAmount,
  side: oneOf('buy', 'sell'),
  interval: optional(positiveAmount),
});

interface Plan {
  readonly base: string;
  readonly quote: string;
  readonly side: Side;
  /** Quote coins for each purchase, base coins for each sale. */
  readonly slice: number;
  /** Seconds. */
  readonly interval: number;
  readonly times: number;
  params(count: number): Record<string, unknown>;
}

/**
 * Trades the same amount again and again. Each time the money comes straight from the account,
 * so the bot stops when there is too little, and the user may start it again.
 */
function runPlan(plan: Plan, ledger: BotLedger, account: Account): Strategy {
  const { base, quote, side, slice, interval, times } = plan;
  const coin = side === 'buy' ? quote : base;
  let lastTime = 0;
  let count = 0;
  let traded = 0;

  function trade(snapshot: MarketSnapshot): void {
    account.withdraw(coin, slice);
    ledger.add(coin, slice);
    if (side === 'buy') {
      traded = tidy(traded + buyFor(ledger, plan, slice, snapshot).amount);
    } else {
      const sale = tradeTowards(ledger, plan, ledger.held(base) - slice, snapshot);
      traded = tidy(traded + (sale ? sale.price * sale.amount - sale.fee : 0));
    }
    lastTime = snapshot.now;
    count += 1;
  }

  function run(snapshot: MarketSnapshot): Ending | undefined {
    if (count >= times) return { reason: 'closed', convert: false, status: 'closed' };
    if (snapshot.now - lastTime < interval * 1000) return undefined;
    if (account.free(coin) < slice) {
      return { reason: 'not_enough_balance', convert: false, canRetry: true };
    }
    trade(snapshot);
    return undefined;
  }

  return {
    earnCoin: quote,
    opening: [{ name: 'prepare' }],
    closing: () => [{ name: 'pre-cancel' }],
    run,
    invested: () => (side === 'buy' ? slice * count : traded),
    openOrders: () => [],
    data: ({ clientTime }) => ({
      ...plan.params(count),
      side,
      interval,
      invested: decimalText(tidy(slice * count)),
      traded: decimalText(traded),
      traded_count: count,
      // This time is in seconds, unlike all others.
      last_invest_time: lastTime === 0 ? 0 : Math.floor(clientTime(lastTime) / 1000),
    }),
  };
}

function draftPlan(plan: Plan, account: Account): Draft {
  const coin = plan.side === 'buy' ? plan.quote : plan.base;
  if (account.free(coin) < plan.slice) refuse(refusal.badParams, `Not enough balance in ${coin}`);
  return { initialFunds: {}, start: (ledger) => runPlan(plan, ledger, account) };
}

export function draftPeriodicBuy({ base, quote, data, account }: DraftRequest): Draft {
  const { per_volume: slice, interval, side } = readPeriodicBuy(data, 'kv_order_data');
  const params = () => ({ per_volume: decimalText(slice) });
  const times = Number.POSITIVE_INFINITY;
  return draftPlan({ base, quote, side, slice, interval, times, params }, account);
}

export function draftSlices({ base, quote, data, account }: DraftRequest): Draft {
  const { total_volume, total_times, side, interval } = readSlices(data, 'kv_order_data');
  return draftPlan(
    {
      base,
      quote,
      side,
      slice: tidy(total_volume / total_times),
      interval: interval ?? 60,
      times: total_times,
      params: (count) => ({
        total_volume: decimalText(total_volume),
        total_times,
        invest_count: count,
      }),
    },
    account,
  );
}
