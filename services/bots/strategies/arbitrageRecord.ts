import { decimalText, sumOf, tidy } from '../../core/amounts';
import { MAINTENANCE_RATE } from '../../futures/account';
import type { BotLedger, Side } from '../ledger';
import type { ClientClock } from '../strategy';

export interface ArbitrageParams {
  readonly swap_exchange: string;
  readonly swap_base: string;
  readonly swap_quote: string;
  readonly investment: number;
  readonly base: string;
  readonly quote: string;
  readonly leverage: number;
  readonly direction: string;
  readonly fundingCoin: string;
}

export interface ArbitrageState {
  investment: number;
  /**
   * The bot opens its position when the contract costs this fraction more than the coin: 0.01 is 1
   * %.
   */
  openLimit: number;
  /** The limit for closing the position. Clients show it, but the simulated bot closes at any gap. */
  closeLimit: number;
  closedPrice: number;
  lastFundingAt: number;
  withdrawnProfit: number;
  addedMargin: number;
  /** The value of the coins that the user has withdrawn, at the prices of that time. */
  withdrawnValue: number;
  isInterrupted: boolean;
  readonly incomes: { readonly time: number; readonly income: number }[];
}

interface Holding {
  readonly coin: string;
  /** How much the bot holds now; negative for a short position. */
  readonly amount: number;
  readonly openingSide: Side;
}

function positionOf({ trades }: BotLedger, { coin, amount, openingSide }: Holding) {
  const ownTrades = trades.filter(({ base }) => base === coin);
  const opened = ownTrades.filter(({ side }) => side === openingSide);
  const openedAmount = sumOf(opened, (trade) => trade.amount);
  const openPrice = sumOf(opened, (trade) => trade.price * trade.amount) / (openedAmount || 1);
  const proceeds = sumOf(
    ownTrades,
    (trade) => (trade.side === 'sell' ? 1 : -1) * trade.price * trade.amount,
  );
  return {
    amount,
    openPrice,
    /** The profit of the part that the bot has closed again, before fees. */
    realizedProfit: proceeds + amount * openPrice,
    fee: sumOf(ownTrades, ({ fee }) => fee),
  };
}

/** The contract that the bot has sold short, with its margin. */
export function swapPosition(
  { swap_base: coin, leverage }: ArbitrageParams,
  { addedMargin }: ArbitrageState,
  ledger: BotLedger,
) {
  const amount = ledger.held(coin);
  const position = positionOf(ledger, { coin, amount, openingSide: 'sell' });
  return {
    ...position,
    margin: (Math.abs(amount) * position.openPrice) / leverage + addedMargin,
  };
}

export function arbitrageRecord(
  params: ArbitrageParams,
  state: ArbitrageState,
  ledger: BotLedger,
): Record<string, unknown> {
  const { base, leverage } = params;
  const { incomes, closedPrice } = state;
  const average = (count: number): string => {
    const latest = incomes.slice(-count);
    return decimalText(sumOf(latest, ({ income }) => income) / (latest.length || 1));
  };
  const funding = tidy(sumOf(incomes, ({ income }) => income));
  // A coin-margined bot gets its funding fees in the base coin. They aren't part of the position,
  // but are sold with it when the bot stops.
  const fundingCoins = params.fundingCoin === base ? funding : 0;
  const spot = positionOf(ledger, {
    coin: base,
    amount: closedPrice > 0 ? 0 : tidy(ledger.held(base) - fundingCoins),
    openingSide: 'buy',
  });
  const swap = swapPosition(params, state, ledger);
  const marginPerCoin = swap.amount
    ? swap.margin / Math.abs(swap.amount)
    : swap.openPrice / leverage;
  const liquidation = (swap.openPrice + marginPerCoin) / (1 + MAINTENANCE_RATE);
  const figures = {
    leverage,
    investment: state.investment,
    price_diff_limit: state.openLimit,
    close_price_diff_limit: state.closeLimit,
    price_ratio: 1,
    spot_open_price: spot.openPrice,
    swap_open_price: swap.openPrice,
    spot_position: spot.amount,
    swap_position: swap.amount,
    spot_fee: spot.fee,
    swap_fee: swap.fee,
    total_funding_fee: funding,
    swap_init_margin: swap.margin,
    init_price: spot.openPrice,
    closed_price: closedPrice,
    liquidate_price: liquidation,
    auto_close_price: liquidation * 0.97,
    withdrawn_profit: state.withdrawnProfit,
    charged_margin: state.addedMargin,
    spot_realized_pnl: tidy(
      spot.realizedProfit + state.withdrawnValue - fundingCoins * closedPrice,
    ),
    swap_realized_pnl: tidy(swap.realizedProfit),
  };
  const unusedFields = [
    'liquidate_realized_pnl',
    'insurance_fee',
    'adl_realized_pnl',
    'insurance_deduct_total',
    'strategy_deduct_total',
    'deducted_profit',
    'spot_withdrawn_realized_profit',
    'swap_withdrawn_realized_profit',
    'spot_withdrawn_fee',
    'swap_withdrawn_fee',
  ];
  return {
    swap_exchange: params.swap_exchange,
    swap_base: params.swap_base,
    swap_quote: params.swap_quote,
    direction: params.direction,
    funding_fee_times: incomes.length,
    average_1day: average(3),
    average_7days: average(21),
    average_30days: average(90),
    ...Object.fromEntries(
      Object.entries(figures).map(([name, value]) => [name, decimalText(value)]),
    ),
    ...Object.fromEntries(unusedFields.map((name) => [name, '0'])),
    adjust_assets_direction: null,
    adjust_position_direction: null,
    adjust_position_reason: null,
    current_task: null,
    current_task_status: null,
  };
}

/** The funding fees that the bot has received, the newest first. */
export const incomeRecords = (
  { base, quote, fundingCoin }: ArbitrageParams,
  { incomes }: ArbitrageState,
  { clientTime }: ClientClock,
) =>
  incomes
    .map(({ time, income }) => ({
      asset: fundingCoin,
      income: decimalText(income),
      income_type: 'FUNDING_FEE',
      symbol: `${base}/${quote}`,
      time: clientTime(time),
    }))
    .reverse();
