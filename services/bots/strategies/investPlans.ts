import { decimalText, positiveAmount, tidy } from '../../core/amounts';
import { refuse } from '../../core/reply';
import { oneOf, optional, record } from '../../core/shapes';
import type { BotLedger, MarketSnapshot, Side } from '../ledger';
import { refusal } from '../refusals';
import type { Account, Draft, DraftRequest, Ending, Strategy } from '../strategy';
import { buyFor, tradeTowards } from './trading';

const readDca = record({
  per_volume: positiveAmount,
  interval: positiveAmount,
  side: oneOf('buy'),
});

const readTwap = record({
  total_volume: positiveAmount,
  total_times: positiveAmount,
  side: oneOf('buy', 'sell'),
  interval: optional(positiveAmount),
});

interface Plan {
  readonly base: string;
  readonly quote: string;
  readonly side: Side;
  /** The amount of each trade: quote coins for a purchase, base coins for a sale. */
  readonly amountPerTrade: number;
  /** The time between two trades, in seconds. */
  readonly interval: number;
  readonly maxTrades: number;
  /** Returns the fields of `kv_order_data` that only one of the two types of plans has. */
  ownFields(tradeCount: number): Record<string, unknown>;
}

/**
 * Runs a bot that trades the same amount periodically. It takes the money for each trade from the
 * account, and stops when the balance is too low. The user may then start it again.
 */
function runPlan(plan: Plan, ledger: BotLedger, account: Account): Strategy {
  const { base, quote, side, amountPerTrade, interval, maxTrades } = plan;
  const coin = side === 'buy' ? quote : base;
  let lastTradeAt = 0;
  let tradeCount = 0;
  /** What the trades have brought: base coins for purchases, quote coins for sales. */
  let received = 0;
  /**
   * The figures when the bot was last started. It no longer holds the coins of earlier trades: it
   * returned them to the account when it stopped.
   */
  let atStart = { tradeCount, received };

  function trade(snapshot: MarketSnapshot): void {
    account.withdraw(coin, amountPerTrade);
    ledger.add(coin, amountPerTrade);
    if (side === 'buy') {
      const { amount } = buyFor(ledger, plan, { spending: amountPerTrade }, snapshot);
      received = tidy(received + amount);
    } else {
      const target = ledger.held(base) - amountPerTrade;
      const sale = tradeTowards(ledger, plan, { target }, snapshot);
      received = tidy(received + (sale ? sale.price * sale.amount - sale.fee : 0));
    }
    lastTradeAt = snapshot.now;
    tradeCount += 1;
  }

  function run(snapshot: MarketSnapshot): Ending | undefined {
    if (tradeCount >= maxTrades) return { reason: 'closed', convert: false, status: 'closed' };
    if (snapshot.now - lastTradeAt < interval * 1000) return undefined;
    if (account.free(coin) < amountPerTrade) {
      return { reason: 'not_enough_balance', convert: false, canRetry: true };
    }
    trade(snapshot);
    return undefined;
  }

  return {
    earnCoin: quote,
    opening: [
      {
        name: 'prepare',
        work() {
          atStart = { tradeCount, received };
        },
      },
    ],
    closing: () => [{ name: 'pre-cancel' }],
    run,
    invested: () =>
      side === 'buy'
        ? amountPerTrade * (tradeCount - atStart.tradeCount)
        : received - atStart.received,
    openOrders: () => [],
    data: ({ clientTime }) => ({
      ...plan.ownFields(tradeCount),
      side,
      interval,
      invested: decimalText(tidy(amountPerTrade * tradeCount)),
      traded: decimalText(received),
      traded_count: tradeCount,
      // Clients expect the time of the last trade in seconds, unlike all other times.
      last_invest_time: lastTradeAt === 0 ? 0 : Math.floor(clientTime(lastTradeAt) / 1000),
    }),
  };
}

function draftPlan(plan: Plan, account: Account): Draft {
  const coin = plan.side === 'buy' ? plan.quote : plan.base;
  if (account.free(coin) < plan.amountPerTrade) {
    refuse(refusal.badParams, `Not enough balance in ${coin}`);
  }
  return { initialFunds: {}, start: (ledger) => runPlan(plan, ledger, account) };
}

export function draftDca({ base, quote, data, account }: DraftRequest): Draft {
  const { per_volume: amountPerTrade, interval, side } = readDca(data, 'kv_order_data');
  const ownFields = () => ({ per_volume: decimalText(amountPerTrade) });
  const maxTrades = Number.POSITIVE_INFINITY;
  return draftPlan({ base, quote, side, amountPerTrade, interval, maxTrades, ownFields }, account);
}

export function draftTwap({ base, quote, data, account }: DraftRequest): Draft {
  const { total_volume, total_times, side, interval } = readTwap(data, 'kv_order_data');
  return draftPlan(
    {
      base,
      quote,
      side,
      amountPerTrade: tidy(total_volume / total_times),
      interval: interval ?? 60,
      maxTrades: total_times,
      ownFields: (tradeCount) => ({
        total_volume: decimalText(total_volume),
        total_times,
        invest_count: tradeCount,
      }),
    },
    account,
  );
}
