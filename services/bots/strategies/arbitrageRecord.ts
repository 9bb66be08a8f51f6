import { decimalText, sumOf, tidy } from '../../core/amounts';
import type { BotLedger } from '../ledger';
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
  closeLimit: number;
  spotOpenPrice: number;
  swapOpenPrice: number;
  closedPrice: number;
  lastFundingAt: number;
  withdrawnProfit: number;
  addedMargin: number;
  isInterrupted: boolean;
  readonly incomes: { readonly time: number; readonly income: number }[];
}

const liquidationPrice = (
  { leverage }: ArbitrageParams,
  { swapOpenPrice }: ArbitrageState,
): number => swapOpenPrice * (1 + 0.95 / leverage);

const feesOf = ({ trades }: BotLedger, coin: string): number =>
  sumOf(trades, ({ base, fee }) => (base === coin ? fee : 0));

export function arbitrageRecord(
  params: ArbitrageParams,
  state: ArbitrageState,
  ledger: BotLedger,
): Record<string, unknown> {
  const { base, swap_base: swapBase } = params;
  const { incomes } = state;
  const average = (count: number): string => {
    const latest = incomes.slice(-count);
    return decimalText(sumOf(latest, ({ income }) => income) / (latest.length || 1));
  };
  const funding = tidy(sumOf(incomes, ({ income }) => income));
  const fundingCoins = params.fundingCoin === base ? funding : 0;
  const isClosed = state.closedPrice > 0;
  const liquidation = liquidationPrice(params, state);
  const figures = {
    leverage: params.leverage,
    investment: state.investment,
    price_diff_limit: state.openLimit,
    close_price_diff_limit: state.closeLimit,
    price_ratio: 1,
    spot_open_price: state.spotOpenPrice,
    swap_open_price: state.swapOpenPrice,
    // Leave out funding fees that were paid in this coin: they aren't part of the position.
    spot_position: isClosed ? 0 : tidy(ledger.held(base) - fundingCoins),
    swap_position: ledger.held(swapBase),
    spot_fee: feesOf(ledger, base),
    swap_fee: feesOf(ledger, swapBase),
    total_funding_fee: funding,
    swap_init_margin:
      (Math.abs(ledger.held(swapBase)) * state.swapOpenPrice) / params.leverage + state.addedMargin,
    init_price: state.spotOpenPrice,
    closed_price: state.closedPrice,
    liquidate_price: liquidation,
    auto_close_price: liquidation * 0.97,
    withdrawn_profit: state.withdrawnProfit,
    charged_margin: state.addedMargin,
    // The bot has sold these fees together with its position.
    spot_realized_pnl: realizedProfit(ledger, base) - fundingCoins * state.closedPrice,
    swap_realized_pnl: realizedProfit(ledger, swapBase),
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
    swap_base: swapBase,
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

/** The profit of a closed position; 0 while it is open. */
function realizedProfit({ trades, held }: BotLedger, coin: string): number {
  if (held(coin) !== 0) return 0;
  return sumOf(
    trades.filter(({ base }) => base === coin),
    ({ side, price, amount }) => (side === 'sell' ? 1 : -1) * price * amount,
  );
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
