/*
 * Translates the data of trailing stops and smart trades into a SwingPlan, and runs that plan
 * through createSwing. The swing holds the prices and trades; runSwing wraps it as a Strategy and
 * adds the closing steps and the profit-taken flag. Each draft function also supplies a closure
 * that formats its own fields from the swing's current state. The funds follow from the first
 * trade: base coins when the bot starts by selling, quote coins when it has to buy.
 */
import { amount, decimalOrNull, decimalText, positiveAmount } from '../../core/amounts';
import { oneOf, optional, record } from '../../core/shapes';
import type { BotLedger, MarketSnapshot } from '../ledger';
import type { Draft, DraftRequest, Step, Strategy } from '../strategy';
import { createSwing, type Swing, type SwingPlan } from './swing';

/**
 * `buy` and `loss_stop` aren't read as positive amounts because 0 has a meaning for them: the user
 * already has the coins, or there is no stop-loss.
 */
const readTrailingStop = record({
  buy: amount,
  trigger: positiveAmount,
  amount: positiveAmount,
  trailing_percentage: positiveAmount,
  loss_stop: amount,
});

const readSmartTrade = record({
  smart_type: oneOf('smart_trade', 'smart_trade_buy_only', 'smart_trade_sell_only'),
  buy: amount,
  trigger: amount,
  amount: positiveAmount,
  trailing_percentage: amount,
  loss_stop: amount,
  trailing_buy_percent: optional(amount),
});

type SmartTradeParams = ReturnType<typeof readSmartTrade>;

/**
 * None of these steps has work to do, so a purchase happens in `run` at the earliest.
 */
const opening: readonly Step[] = [
  { name: 'prepare' },
  { name: 'state_check_balance' },
  { name: 'state_lock_amount_strategy' },
];

interface SwingBot {
  readonly plan: SwingPlan;
  readonly invested: number;
  data(swing: Swing, isProfitTaken: boolean): Record<string, unknown>;
}

function runSwing({ plan, invested, data }: SwingBot, ledger: BotLedger): Strategy {
  const swing = createSwing(plan, ledger);
  let isProfitTaken = false;
  const sell = {
    name: 'state_market_sell',
    // When the bot holds no base coins any more, this makes no second trade, and the earlier sale
    // stays recorded.
    work: (snapshot: MarketSnapshot) => swing.sellAll(snapshot),
  };
  return {
    earnCoin: plan.quote,
    opening,
    closing: (convert) => [
      { name: 'state_canceling' },
      ...(convert ? [sell] : []),
      { name: 'state_clear_strategy' },
    ],
    runningState: swing.state,
    run: swing.run,
    // The lowest price shows until the bot starts to follow the highest; before either exists the
    // result is undefined.
    extremePrice: () => swing.high() ?? swing.low(),
    invested: () => invested,
    openOrders: swing.openOrders,
    data: () => data(swing, isProfitTaken),
    takeProfit() {
      isProfitTaken = true;
    },
  };
}

export function draftTrailingStop({ base, quote, data }: DraftRequest): Draft {
  const params = readTrailingStop(data, 'kv_order_data');
  const hasCoins = params.buy === 0;
  const bot: SwingBot = {
    plan: {
      base,
      quote,
      buy: hasCoins ? undefined : { at: 'limit', price: params.buy, amount: params.amount },
      sell: {
        trigger: params.trigger,
        trailing: params.trailing_percentage,
        lossStop: params.loss_stop,
      },
    },
    invested: (hasCoins ? params.trigger : params.buy) * params.amount,
    data: (swing, isProfitTaken) => ({
      buy: decimalText(params.buy),
      trigger: decimalText(params.trigger),
      amount: decimalText(params.amount),
      trailing_percentage: decimalText(params.trailing_percentage),
      loss_stop: decimalText(params.loss_stop),
      trailing_stop_profit: decimalText(swing.profit()),
      average_buy_price: decimalText(swing.bought()?.price ?? 0),
      buy_amount: decimalText(swing.bought()?.amount ?? 0),
      profit_taken: isProfitTaken ? 1 : 0,
    }),
  };
  // With a buy price of 100 and an amount of 2, the bot takes 200 quote coins. With a buy price of
  // 0 it takes the 2 base coins, and `invested` uses the trigger price instead.
  return {
    initialFunds: hasCoins ? { [base]: params.amount } : { [quote]: params.buy * params.amount },
    start: (ledger) => runSwing(bot, ledger),
  };
}

interface SmartTrade extends Pick<SwingPlan, 'buy' | 'sell'> {
  readonly invested: number;
  readonly initialFunds: Draft['initialFunds'];
}

function smartTrade({ base, quote }: DraftRequest, params: SmartTradeParams): SmartTrade {
  const { buy: buyPrice, trigger, amount: volume } = params;
  const sell = { trigger, trailing: params.trailing_percentage, lossStop: params.loss_stop };
  // Without a limit price, the `amount` of a purchase is the sum of quote coins to spend.
  const spending = { invested: volume, initialFunds: { [quote]: volume } };
  switch (params.smart_type) {
    case 'smart_trade_sell_only':
      return { sell, invested: trigger * volume, initialFunds: { [base]: volume } };
    case 'smart_trade_buy_only': {
      // Without a percentage the bot buys once the price is at or below `buyPrice`. With 0.05 and
      // a lowest price of 80 it waits for 84. The plan has no `sell`, so the swing ends after the
      // purchase.
      const rebound = params.trailing_buy_percent ?? 0;
      return { buy: { at: 'rebound', trigger: buyPrice, rebound }, ...spending };
    }
    case 'smart_trade': {
      // Here `amount` is a sum of quote coins, while the limit case below counts base coins: 2 at
      // a price of 50 need 100.
      if (buyPrice <= 0) return { buy: { at: 'market' }, sell, ...spending };
      const invested = buyPrice * volume;
      const buy = { at: 'limit', price: buyPrice, amount: volume } as const;
      return { buy, sell, invested, initialFunds: { [quote]: invested } };
    }
  }
}

export function draftSmartTrade(request: DraftRequest): Draft {
  const params = readSmartTrade(request.data, 'kv_order_data');
  const { initialFunds, invested, ...trades } = smartTrade(request, params);
  const plan = { base: request.base, quote: request.quote, ...trades };
  const data = (swing: Swing, isProfitTaken: boolean) => {
    // Undefined until the purchase fills, and for good in a sell-only trade.
    const bought = swing.bought();
    return {
      smart_type: params.smart_type,
      buy: decimalText(params.buy),
      trigger: decimalText(params.trigger),
      amount: decimalText(params.amount),
      trailing_percentage: decimalText(params.trailing_percentage),
      trailing_buy_percent: decimalOrNull(params.trailing_buy_percent),
      loss_stop: decimalText(params.loss_stop),
      trailing_stop_profit: decimalText(swing.profit()),
      buy_amount_filled: decimalOrNull(
        params.smart_type === 'smart_trade_sell_only' ? params.amount : bought?.amount,
      ),
      buy_cost: decimalOrNull(bought && bought.price * bought.amount + bought.fee),
      sell_price: decimalOrNull(swing.sold()?.price),
      record_high_price: decimalOrNull(swing.high()),
      record_low_price: decimalOrNull(swing.low()),
      profit_taken: isProfitTaken,
    };
  };
  return { initialFunds, start: (ledger) => runSwing({ plan, invested, data }, ledger) };
}
