import { amount, decimalText, positiveAmount, decimalOrNull as text } from '../../core/amounts';
import { oneOf, optional, record } from '../../core/shapes';
import type { Books, Moment } from '../books';
import type { Draft, DraftRequest, Step, Strategy } from '../strategy';
import { planSwing, type Swing, type SwingPlan } from './swing';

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

type SmartTerms = ReturnType<typeof readSmartTrade>;

const opening: readonly Step[] = [
  { name: 'prepare' },
  { name: 'state_check_balance' },
  { name: 'state_lock_amount_strategy' },
];

interface Shape {
  readonly plan: SwingPlan;
  readonly invested: number;
  data(swing: Swing, taken: boolean): Record<string, unknown>;
}

function runSwing({ plan, invested, data }: Shape, books: Books): Strategy {
  const swing = planSwing(plan, books);
  let taken = false;
  const sell = { name: 'state_market_sell', work: (moment: Moment) => swing.liquidate(moment) };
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
    extreme: () => swing.high() ?? swing.low(),
    invested: () => invested,
    openOrders: swing.openOrders,
    data: () => data(swing, taken),
    changes: {
      take_profit() {
        taken = true;
      },
    },
  };
}

export function draftTrailingStop({ base, quote, data }: DraftRequest): Draft {
  const terms = readTrailingStop(data, 'kv_order_data');
  const hasCoins = terms.buy === 0;
  const shape: Shape = {
    plan: {
      base,
      quote,
      buy: hasCoins ? undefined : { at: 'limit', price: terms.buy, amount: terms.amount },
      sell: {
        trigger: terms.trigger,
        share: terms.trailing_percentage,
        lossStop: terms.loss_stop,
      },
    },
    invested: (hasCoins ? terms.trigger : terms.buy) * terms.amount,
    data: (swing, taken) => ({
      buy: decimalText(terms.buy),
      trigger: decimalText(terms.trigger),
      amount: decimalText(terms.amount),
      trailing_percentage: decimalText(terms.trailing_percentage),
      loss_stop: decimalText(terms.loss_stop),
      trailing_stop_profit: decimalText(swing.profit()),
      average_buy_price: decimalText(swing.bought()?.price ?? 0),
      buy_amount: decimalText(swing.bought()?.amount ?? 0),
      profit_taken: taken ? 1 : 0,
    }),
  };
  return {
    stakes: hasCoins ? { [base]: terms.amount } : { [quote]: terms.buy * terms.amount },
    found: (books) => runSwing(shape, books),
  };
}

function smartShape({ base, quote }: DraftRequest, terms: SmartTerms) {
  const { smart_type: type, buy, trigger, amount: volume } = terms;
  const sells = type === 'smart_trade_sell_only';
  const atLimit = type === 'smart_trade' && buy > 0;
  const purchases: Record<typeof type, SwingPlan['buy']> = {
    smart_trade_sell_only: undefined,
    smart_trade_buy_only: { at: 'rebound', trigger: buy, share: terms.trailing_buy_percent ?? 0 },
    smart_trade: atLimit ? { at: 'limit', price: buy, amount: volume } : { at: 'market' },
  };
  const sell = { trigger, share: terms.trailing_percentage, lossStop: terms.loss_stop };
  const invested = sells ? trigger * volume : atLimit ? buy * volume : volume;
  const plan: SwingPlan = {
    base,
    quote,
    buy: purchases[type],
    sell: type === 'smart_trade_buy_only' ? undefined : sell,
  };
  const stakes = sells ? { [base]: volume } : { [quote]: invested };
  return { plan, invested, stakes };
}

export function draftSmartTrade(request: DraftRequest): Draft {
  const terms = readSmartTrade(request.data, 'kv_order_data');
  const { plan, invested, stakes } = smartShape(request, terms);
  const data = (swing: Swing, taken: boolean) => {
    const bought = swing.bought();
    return {
      smart_type: terms.smart_type,
      buy: decimalText(terms.buy),
      trigger: decimalText(terms.trigger),
      amount: decimalText(terms.amount),
      trailing_percentage: decimalText(terms.trailing_percentage),
      trailing_buy_percent: text(terms.trailing_buy_percent),
      loss_stop: decimalText(terms.loss_stop),
      trailing_stop_profit: decimalText(swing.profit()),
      buy_amount_filled: text(
        terms.smart_type === 'smart_trade_sell_only' ? terms.amount : bought?.amount,
      ),
      buy_cost: text(bought && bought.price * bought.amount + bought.fee),
      sell_price: text(swing.sold()?.price),
      record_high_price: text(swing.high()),
      record_low_price: text(swing.low()),
      profit_taken: taken,
    };
  };
  return { stakes, found: (books) => runSwing({ plan, invested, data }, books) };
}
