/*
 * Computes the figures that forms show before a bot exists: minimum investments, the coins a grid
 * needs, and how to split or exchange the user's money. Each handler validates the body with a
 * record reader, takes one market snapshot if it needs prices, and passes the input to the same
 * strategy functions that define the grids. The handlers store nothing. Most problems with the
 * input are reported inside a normal answer, next to the figures, so that the form can still
 * display them; the old grid's balance check refuses instead.
 */
import { amount, decimalText, positiveAmount, roundedDown, roundedUp } from '../core/amounts';
import { answer, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, optional, record } from '../core/shapes';
import { MIN_ORDER } from '../exchangeRules';
import { readPair } from '../markets/readPair';
import { snapshotOf } from './botContext';
import { minOrderIn } from './minOrder';
import { refusal } from './refusals';
import {
  type GridData,
  gridParams,
  gridProblem,
  isBelowMinimum,
  minInvestment,
  ownInvestment,
} from './strategies/gridParams';
import { valueToHold } from './strategies/infinityGrid';
import { coverNeeds, oldGridNeeds } from './strategies/oldGrid';

const readGrid = record({
  kv_order_type: filledText,
  base: filledText,
  quote: filledText,
  exchange: filledText,
  // Forms leave the investment out when they only want to know its minimum.
  base_total_investment: optional(amount),
  quote_total_investment: optional(amount),
  top: positiveAmount,
  bottom: positiveAmount,
  row: positiveAmount,
  earn_coin: filledText,
  trend: oneOf('long', 'short'),
  grid_type: oneOf('arithmetic', 'geometric'),
  loss_stop: optional(positiveAmount),
  profit_stop: optional(positiveAmount),
  leverage: optional(positiveAmount),
  per_volume: optional(amount),
  open_price: optional(positiveAmount),
  condition: optional(positiveAmount),
  condition_direction: optional(amount),
  fee_rate: optional(amount),
});

/**
 * Two routes share this shape. `balance_percent` matters just to the one that derives the volume,
 * and `per_volume` just to the one that checks the balance.
 */
const readOldGrid = record({
  got_base_amount: amount,
  got_quote_amount: amount,
  market: filledText,
  base: filledText,
  quote: filledText,
  top: positiveAmount,
  bottom: positiveAmount,
  per_volume: amount,
  row_cnt: positiveAmount,
  balance_percent: optional(positiveAmount),
});

const readPriceRange = record({
  precision: record({ amount: optional(amount) }),
  limits: optional(record({ cost: optional(record({ min: optional(amount) })) })),
  min_price: positiveAmount,
  max_price: positiveAmount,
});

const readInfinityGrid = record({
  exchange: filledText,
  base: filledText,
  quote: filledText,
  invest: amount,
  bottom: positiveAmount,
  rate: positiveAmount,
  base_amount: amount,
  quote_amount: amount,
});

/**
 * Serves minimum investments, and checks inputs for the forms that create bots. These routes need
 * no signed-in user. They accept an investment of 0: forms send it to learn the minimum.
 */
export function formChecks({ router, state }: Services): void {
  const rules = { access: 'open' } as const;

  router.post('tradeServiceHost', '/order/grid_pro/verify_order', rules, ({ body }) => {
    const grid = body(readGrid);
    const { kv_order_type: type, base, quote } = grid;
    const snapshot = snapshotOf(state);
    // A `condition` in the form replaces the market price in all the figures below, including the
    // conversion of the minimum into base coins.
    const price = grid.condition ?? snapshot.price(base, quote);
    const data: GridData = {
      ...grid,
      base_total_investment: grid.base_total_investment ?? 0,
      quote_total_investment: grid.quote_total_investment ?? 0,
      open_position_buy_limit: undefined,
      open_position_sell_limit: undefined,
    };
    const params = gridParams(data, { type, base, quote });
    const minimum = minInvestment(params, price, minOrderIn(quote, snapshot));
    const invested = ownInvestment(data, price);
    // A problem with the grid itself takes precedence over a low investment. An investment of 0
    // isn't reported as insufficient, since the form is then asking for the minimum. The user's
    // own money is compared with the minimum before leverage.
    const problem =
      gridProblem(params, price) ??
      (invested > 0 && isBelowMinimum(invested, minimum) ? 'INSUFFICIENT_INVEST' : undefined);
    // Forms compare this minimum with the sum of own and borrowed money, so it is multiplied by the
    // leverage. In a loan grid, the user's money is only collateral: its minimum stays as it is.
    const minTotal = type === 'loan_grid' ? minimum : minimum * (grid.leverage ?? 1);
    // For example, a minimum of 100 with leverage 3 is sent as 300 in quote coins, or 6 base coins
    // at a price of 50. A loan grid with the same input sends 100 and 2.
    return answer({
      result: problem === undefined,
      reason: problem ?? '',
      min_base_investment: decimalText(minTotal / price),
      min_quote_investment: decimalText(minTotal),
    });
  });

  router.post('tradeServiceHost', '/order/check_grid_balance_enough', rules, ({ body }) => {
    const grid = body(readOldGrid);
    const price = snapshotOf(state).price(grid.base, grid.quote);
    // The form calls the number of rows `row_cnt`, while the strategy reads `row`.
    const needs = oldGridNeeds({ ...grid, row: grid.row_cnt }, price);
    const free = { base: grid.got_base_amount, quote: grid.got_quote_amount };
    const figures = {
      need_base: decimalText(needs.base),
      need_quote: decimalText(needs.quote),
      real_need_base: decimalText(needs.base),
      real_need_quote: decimalText(needs.quote),
    };
    // The refusal carries the same figures as a successful answer, so they must be ready before
    // this check.
    if (!coverNeeds(needs, free, price)) {
      refuse(refusal.badParams, 'error_balance_not_enough_both_side', figures);
    }
    return answer(figures);
  });
  router.post('tradeServiceHost', '/order/get_per_vol_by_use_percent', rules, ({ body }) => {
    const grid = body(readOldGrid);
    const price = snapshotOf(state).price(grid.base, grid.quote);
    // Finds what the grid needs for a volume of 1 per order, so that the affordable volume follows
    // by division. This relies on the needs growing in proportion to the volume.
    const unit = oldGridNeeds({ ...grid, row: grid.row_cnt, per_volume: 1 }, price);
    const balance = grid.got_base_amount * price + grid.got_quote_amount;
    // `balance_percent` is used as a fraction, and without it the whole balance counts. With 1
    // base coin at 100 and 300 quote coins, the balance is 400; half of it is 200. If a volume of
    // 1 needs 400 in total, the result is 0.5.
    const volume = (balance * (grid.balance_percent ?? 1)) / (unit.base * price + unit.quote);
    // Rounding up could make the grid cost slightly more than the balance.
    return answer({ per_volume: decimalText(roundedDown(volume, 8)) });
  });

  router.post('tradeServiceHost', '/order/check_strategy_ig_balance_enough_v2', rules, (call) => {
    const grid = call.body(readInfinityGrid);
    const snapshot = snapshotOf(state);
    const price = snapshot.price(grid.base, grid.quote);
    // The coins that the grid holds must be worth a multiple of the minimum order, since each order
    // trades only the fraction `rate` of them.
    const minValueToHold = minOrderIn(grid.quote, snapshot) / grid.rate;
    // Besides the coins it holds, the grid needs quote coins to keep buying down to `bottom`, and
    // the logarithm adds that share. With a minimum order of 5 and a rate of 0.01, it must hold
    // 500; at a price of 100 and a bottom of 50, the minimum is 500 * (1 + ln 2), about 847. For a
    // bottom above the price the logarithm is negative, and `Math.max` keeps the factor at 1.
    const minimum = minValueToHold * (1 + Math.max(0, Math.log(price / grid.bottom)));
    // An investment of 0 is replaced by the minimum, so the figures then describe the smallest
    // possible grid. The checks below use `grid.invest` to tell the two cases apart.
    const invest = grid.invest || minimum;
    const baseValue = valueToHold(invest, price, grid.bottom);
    const figures = {
      invest: decimalText(invest),
      invest_allocate: decimalText(baseValue),
      invest_min: decimalText(minimum),
      base_allocate: decimalText(baseValue / price),
      quote_allocate: decimalText(invest - baseValue),
      price: decimalText(price),
      ask1: decimalText(price),
      bid1: decimalText(price),
    };
    const owned = grid.base_amount * price + grid.quote_amount;
    // The first entry that applies wins, so their order matters: a bottom at or above the price
    // makes the figures for money meaningless. The two money checks are skipped when the form sent
    // 0.
    const problem = [
      [grid.bottom >= price, 'BAD_STRATEGY_PARAMETERS'],
      [grid.invest > 0 && isBelowMinimum(grid.invest, minimum), 'INSUFFICIENT_INVEST'],
      [grid.invest > 0 && grid.invest > owned, 'INSUFFICIENT_FUNDS'],
    ].find(([applies]) => applies)?.[1];
    if (problem) return answer({ code: problem, ...figures });
    // If the user has too little of one coin, name the order that exchanges the other coin for it.
    const missing = {
      buy: baseValue / price - grid.base_amount,
      sell: (invest - baseValue - grid.quote_amount) / price,
    };
    // Suppose the price is 100 and the grid needs 6 base and 400 quote coins. A user with 2 and
    // 900 must buy 4; a user with 8 and 200 must sell 200 / 100 = 2. An investment that passed the
    // check against `owned` can't lack both coins.
    const side = missing.buy > 0 ? 'buy' : 'sell';
    const order = { side, amount: decimalText(roundedUp(missing[side], 8)) };
    // `balance_order` is left out when the user already has enough of both coins.
    return answer({
      code: 'SUCCESS',
      ...figures,
      ...(missing[side] > 0 && { balance_order: order }),
    });
  });

  router.post('tradeServiceHost', '/order/get-trade-limit', rules, ({ body }) => {
    const { min_price: lowest, limits, precision } = body(readPriceRange);
    // Calculate with the limits in the request, since it doesn't name the pair.
    const minimum = limits?.cost?.min ?? MIN_ORDER;
    // The lowest price needs the most coins to reach the minimum cost, so this amount is enough
    // anywhere in the range. With a minimum of 5 and prices from 2 to 4, it is 2.5, though 1.25
    // would do at the top. Rounding down could put the order below the minimum.
    const smallest = roundedUp(minimum / lowest, precision.amount ?? 8);
    return answer({
      amount: { min: decimalText(smallest), max: null },
      cost: { min: decimalText(minimum), max: null },
    });
  });
  router.post('tradeServiceHost', '/order/get_aip_limits', rules, ({ body }) => {
    const { base, quote } = body(readPair);
    const snapshot = snapshotOf(state);
    const minimum = minOrderIn(quote, snapshot) * 2;
    // These two figures are sent as numbers, unlike the decimal texts in the other answers.
    return answer({
      cost: { min: minimum },
      amount: { min: roundedDown(minimum / snapshot.price(base, quote), 8) },
    });
  });
}
