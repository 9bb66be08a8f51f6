import { amount, positiveAmount } from '../../core/amounts';
import { filledText, oneOf, optional, record } from '../../core/shapes';
import { gapAt, gridLevels, unitNeeds } from './levels';

/**
 * Reads the `kv_order_data` of a new grid. The oldest type, `grid`, has another format: see
 * `oldGrid`.
 */
export const readGridData = record({
  top: positiveAmount,
  bottom: positiveAmount,
  row: positiveAmount,
  grid_type: oneOf('arithmetic', 'geometric'),
  earn_coin: filledText,
  trend: oneOf('long', 'short'),
  base_total_investment: amount,
  quote_total_investment: amount,
  open_position_buy_limit: optional(positiveAmount),
  open_position_sell_limit: optional(positiveAmount),
  loss_stop: optional(positiveAmount),
  profit_stop: optional(positiveAmount),
  condition: optional(positiveAmount),
  condition_direction: optional(amount),
  leverage: optional(positiveAmount),
  per_volume: optional(amount),
  open_price: optional(positiveAmount),
});

export type GridData = ReturnType<typeof readGridData>;

interface GridPair {
  readonly type: string;
  readonly base: string;
  readonly quote: string;
}

export interface GridParams extends GridData, GridPair {
  readonly levels: readonly number[];
  /** The value in quote coins that the grid trades with, borrowed money included. */
  budget(price: number): number;
  readonly loan: { readonly coin: string; amount(price: number): number } | undefined;
  readonly isFuture: boolean;
  /** Base coins that are only the collateral of a loan. The grid never trades them. */
  readonly pledgedBase: number;
}

/** The fraction of a grid's money that isn't used for orders, but pays their fees. */
export const FEE_RESERVE = 0.01;

const borrowingTypes = ['leverage_grid', 'short_leverage_grid', 'loan_grid'];

/** The value of the user's own money in quote coins. */
export const ownInvestment = (data: GridData, price: number): number =>
  data.base_total_investment * price + data.quote_total_investment;

export function gridParams(data: GridData, { type, base, quote }: GridPair): GridParams {
  const leverage = data.leverage ?? 1;
  const earnsBase = data.earn_coin === base;
  // A loan grid keeps the user's coins as collateral, and trades with a loan in the other coin.
  const isPledged = type === 'loan_grid';
  const loanCoin = earnsBase === isPledged ? quote : base;
  const loanWorth = (price: number): number =>
    ownInvestment(data, price) * (isPledged ? leverage : leverage - 1);

  return {
    ...data,
    type,
    base,
    quote,
    isFuture: type === 'future_grid',
    pledgedBase: isPledged ? data.base_total_investment : 0,
    levels: gridLevels({ ...data, geometric: data.grid_type === 'geometric' }),
    loan: borrowingTypes.includes(type)
      ? {
          coin: loanCoin,
          amount: (price) => loanWorth(price) / (loanCoin === base ? price : 1),
        }
      : undefined,
    budget: (price) => ownInvestment(data, price) * leverage * (1 - FEE_RESERVE),
  };
}

/** The smallest investment, in quote coins, with which no order is below `minOrder`. */
export function minInvestment(params: GridParams, price: number, minOrder: number): number {
  const { base, quote } = unitNeeds(params.levels, gapAt(params.levels, price));
  const neededBudget = (minOrder / params.bottom) * (quote + base * price);
  return neededBudget / ((params.leverage ?? 1) * (1 - FEE_RESERVE));
}

/**
 * Whether an investment is too small. Allows 2 % less than the minimum, because clients round the
 * minimum and the price moves.
 */
export const isBelowMinimum = (invested: number, minimum: number): boolean =>
  invested < minimum * 0.98;

const maxRow = (type: string): number => (type === 'grid_v3' ? 1000 : 150);

/**
 * Returns the reason why a grid can't be created. Clients have a message for each of these codes.
 */
export function gridProblem(params: GridParams, price: number): string | undefined {
  const { type, top, bottom, row, trend, base, quote, loss_stop, profit_stop, leverage } = params;
  const isLong = trend === 'long';
  const problems: readonly (readonly [boolean, string])[] = [
    [bottom >= top, 'INVALID_TOP_BOTTOM'],
    [!Number.isInteger(row) || row < 2 || row > maxRow(type), 'INVALID_ROW'],
    [type.startsWith('short') && isLong, 'INVALID_TREND'],
    [params.earn_coin !== base && params.earn_coin !== quote, 'INVALID_EARN_COIN'],
    [isLong && loss_stop !== undefined && loss_stop >= bottom, 'LOSS_STOP_MUST_LESS_THAN_BOTTOM'],
    [!isLong && loss_stop !== undefined && loss_stop <= top, 'LOSS_STOP_MUST_GREAT_THAN_TOP'],
    [isLong && profit_stop !== undefined && profit_stop <= top, 'PROFIT_STOP_MUST_GREAT_THAN_TOP'],
    [
      !isLong && profit_stop !== undefined && profit_stop >= bottom,
      'PROFIT_STOP_MUST_LESS_THAN_BOTTOM',
    ],
    [top > price * 100, 'TOP_PRICE_IS_TOO_HIGH'],
    [bottom < price / 100, 'BOTTOM_PRICE_IS_TOO_LOW'],
    [params.loan !== undefined && (leverage ?? 0) <= 0, 'LEVERAGE_MUST_GREAT_THAN_ZERO'],
  ];
  return problems.find(([applies]) => applies)?.[1];
}
