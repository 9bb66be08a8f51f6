/*
 * Runs the life of a grid bot whose levels and volumes come from its caller. `draftPairedGrid`
 * states the funds to take, and `runPairedGrid` keeps the running state in local variables that
 * the returned functions share. The opening step buys the base coins and creates the orders; after
 * that, `run` fills orders and checks the stops, and the closing steps record the final price.
 * `data` can be called at any stage, so it copes with orders that don't exist yet.
 */
import { decimalOrNull, decimalText, tidy } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import type { BotLedger, MarketSnapshot } from '../ledger';
import type { Draft, Ending, Step, Strategy } from '../strategy';
import type { GridOrders } from './gridOrders';
import { convertInto, hasReached, tradeTowards } from './trading';

interface PairedGrid {
  readonly base: string;
  readonly quote: string;
  readonly startPrice: number;
  readonly initialFunds: { readonly base: number; readonly quote: number };
  /** The base coins that the grid must hold at its start, for its first sell orders. */
  readonly baseToHold: number;
  /**
   * `run` tests both stops for truthiness, so 0 means no stop, just like `undefined`.
   */
  readonly profitStop: number | undefined;
  readonly lossStop: number | undefined;
  /** The fee rate that the user has set. Clients calculate the profit with it. */
  readonly feeRate?: number;
  createOrders(ledger: BotLedger, snapshot: MarketSnapshot): GridOrders;
  /** Returns the fields of `kv_order_data` that only one of the two types of grids has. */
  ownFields(
    gridOrders: GridOrders | undefined,
    profitStop: number | undefined,
  ): Record<string, unknown>;
}

/**
 * Creates a grid without loans and transfers: one of the oldest type, or an infinity grid. The two
 * differ only in their price levels.
 */
export function draftPairedGrid(grid: PairedGrid): Draft {
  return {
    initialFunds: { [grid.base]: grid.initialFunds.base, [grid.quote]: grid.initialFunds.quote },
    start: (ledger) => runPairedGrid(grid, ledger),
  };
}

function runPairedGrid(grid: PairedGrid, ledger: BotLedger): Strategy {
  const { base, quote, startPrice, initialFunds } = grid;
  let gridOrders: GridOrders | undefined;
  // Stays `undefined` until the `destroy_grid` step; from then on it also marks the grid as
  // closed.
  let closedPrice: number | undefined;
  // Copies, because the user can change these three while the bot runs; `grid` keeps the values of
  // the draft.
  let { feeRate, profitStop, lossStop } = grid;

  const open: Step = {
    name: 'init_grid',
    work(snapshot) {
      const opening = { target: grid.baseToHold, tag: 'grid_balance_order' };
      // Trade before the orders are created: the first sell orders need these base coins in the
      // ledger.
      tradeTowards(ledger, grid, opening, snapshot);
      gridOrders = grid.createOrders(ledger, snapshot);
    },
  };

  function run(snapshot: MarketSnapshot): Ending | undefined {
    // Fill the orders that the price has reached before checking the stops, so that a stop which
    // ends the bot in this same run finds the holdings up to date. Before the opening step there
    // is nothing to follow.
    gridOrders?.follow(snapshot);
    const price = snapshot.price(base, quote);
    if (profitStop && hasReached(price, profitStop, 1)) {
      return { reason: 'profit_stop', convert: true };
    }
    if (lossStop && hasReached(price, lossStop, -1)) return { reason: 'loss_stop', convert: true };
    return undefined;
  }

  return {
    earnCoin: quote,
    opening: [{ name: 'prepare' }, { name: 'lock_currency' }, open],
    closing: (convert) => [
      { name: 'pre-cancel' },
      {
        name: 'destroy_grid',
        work(snapshot) {
          closedPrice = snapshot.price(base, quote);
          // Without `convert`, the ledger keeps the mix of base and quote coins that the grid has
          // at this point.
          if (convert) convertInto(ledger, quote, grid, snapshot);
        },
      },
      { name: 'unlock_currency' },
    ],
    run,
    // Valued at the starting price, so the figure stays the same while the market moves: 2 base
    // coins at 100 and 300 quote coins give 500.
    invested: () => tidy(initialFunds.base * startPrice + initialFunds.quote),
    // `gridOrders` outlives the closing so that its pairs and totals can still be read, but its
    // orders no longer count as open.
    openOrders: () => (closedPrice === undefined ? (gridOrders?.openOrders() ?? []) : []),
    pairs: () => gridOrders?.pairs ?? [],
    setTrigger({ type, price }) {
      // An `undefined` price removes the stop. A new price takes effect at the next `run`.
      if (type === 'stop-profit') profitStop = price;
      else if (type === 'stop-loss') lossStop = price;
      else refuse(refusalCode.malformed, `this bot has no trigger ${type} to set`);
    },
    setFeeRate(rate) {
      feeRate = rate;
    },
    // The order of the spreads matters: `ownFields` may replace shared fields, as the oldest grids
    // do when they send zeros for `init_price` and the opening balances before the orders exist.
    data: () => ({
      ...sharedFields(grid, gridOrders, ledger),
      ...grid.ownFields(gridOrders, profitStop),
      loss_stop: decimalText(lossStop ?? 0),
      user_defined_fee_rate: decimalOrNull(feeRate),
      closed_price: decimalOrNull(closedPrice),
      closed_quote_price: closedPrice === undefined ? null : '1',
      can_retry: false,
      last_retry_time: null,
    }),
  };
}

function sharedFields(
  { base, quote, startPrice, initialFunds }: PairedGrid,
  gridOrders: GridOrders | undefined,
  ledger: BotLedger,
): Record<string, unknown> {
  // The defaults apply until the opening step has created the orders.
  const { profit = 0, fee = 0, cost = 0, pairs = 0 } = gridOrders?.totals ?? {};
  const closedOrders = ledger.trades.length;
  return {
    init_price: decimalText(startPrice),
    init_base_amount: decimalText(initialFunds.base),
    init_quote_amount: decimalText(initialFunds.quote),
    base_amount: decimalText(ledger.held(base)),
    quote_amount: decimalText(ledger.held(quote)),
    paired_cost: decimalText(cost),
    paired_fee_in_quote: decimalText(fee),
    paired_fee_refund_in_quote: '0',
    pured_paired_cost: decimalText(cost),
    pured_paired_fee_in_quote: decimalText(fee),
    pured_paired_fee_refund_in_quote: '0',
    pured_paired_profit: decimalText(profit),
    exchange_order_count: closedOrders + (gridOrders?.openOrders().length ?? 0),
    closed_exchange_order_count: closedOrders,
    exchange_order_pair_count: pairs,
  };
}
