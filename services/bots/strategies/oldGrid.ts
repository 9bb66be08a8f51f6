import { amount, decimalText, positiveAmount } from '../../core/amounts';
import { refuse } from '../../core/reply';
import { optional, type Reader, record } from '../../core/shapes';
import { refusal } from '../refusals';
import type { Draft, DraftRequest } from '../strategy';
import { createGridOrders } from './gridOrders';
import { gapAt, gridLevels, unitNeeds } from './levels';
import { draftPairedGrid } from './pairedGrid';

/** Reads the stop-loss. The oldest forms send an empty text when none is set. */
const stopLoss: Reader<number | undefined> = (value, name) =>
  value === '' ? undefined : optional(amount)(value, name);

const readData = record({
  top: positiveAmount,
  bottom: positiveAmount,
  row: positiveAmount,
  per_volume: positiveAmount,
  loss_stop: stopLoss,
  user_defined_fee_rate: optional(positiveAmount),
});

/** Factor that adds 1 % for fees to the amounts that a grid needs. */
export const FEE_FACTOR = 1.01;
/** Tolerance for the balances in a request: clients send them with fewer decimals. */
const ROUNDING = 1e-8;

interface OldGridParams {
  readonly top: number;
  readonly bottom: number;
  readonly row: number;
  readonly per_volume: number;
}

/** How many base and quote coins a grid with a fixed order size needs, fees included. */
export function oldGridNeeds(params: OldGridParams, price: number) {
  const levels = gridLevels({ ...params, geometric: false });
  const gap = gapAt(levels, price);
  const { base, quote } = unitNeeds(levels, gap);
  return {
    levels,
    gap,
    base: base * params.per_volume * FEE_FACTOR,
    quote: quote * params.per_volume * FEE_FACTOR,
  };
}

/**
 * Returns how many of its free coins an account must give to cover a grid's needs. Coins that are
 * missing are bought with the other coin. Returns `undefined` when both together aren't enough.
 */
export function coverNeeds(
  needs: { readonly base: number; readonly quote: number },
  free: { readonly base: number; readonly quote: number },
  price: number,
): { base: number; quote: number } | undefined {
  const missingBase = Math.max(0, needs.base - free.base);
  const missingQuote = Math.max(0, needs.quote - free.quote);
  const base = Math.min(free.base, needs.base) + (missingQuote / price) * FEE_FACTOR;
  const quote = Math.min(free.quote, needs.quote) + missingBase * price * FEE_FACTOR;
  const isCovered = base <= free.base + ROUNDING && quote <= free.quote + ROUNDING;
  return isCovered ? { base, quote } : undefined;
}

export function draftOldGrid({ base, quote, data, account, snapshot }: DraftRequest): Draft {
  const params = readData(data, 'kv_order_data');
  if (params.bottom >= params.top) refuse(refusal.badParams, 'INVALID_TOP_BOTTOM');
  if (params.row < 2 || params.row > 99) refuse(refusal.tooManyRows, 'too many rows');
  const price = snapshot.price(base, quote);
  const needs = oldGridNeeds(params, price);
  const free = { base: account.free(base), quote: account.free(quote) };
  const initialFunds =
    coverNeeds(needs, free, price) ??
    refuse(refusal.badParams, 'error_balance_not_enough_both_side: Not enough balance');
  return draftPairedGrid({
    base,
    quote,
    startPrice: price,
    initialFunds,
    baseToHold: needs.base,
    profitStop: undefined,
    lossStop: params.loss_stop || undefined,
    feeRate: params.user_defined_fee_rate,
    createOrders: (ledger, snapshot) =>
      createGridOrders({
        ledger,
        base,
        quote,
        levelAt: (index) => needs.levels[index],
        volumeAt: () => params.per_volume,
        startGap: needs.gap,
        depth: params.row,
        openingSide: 'buy',
        firstTrades: 'init_sell',
        openPrice: price,
        openedAt: snapshot.now,
      }),
    ownFields: (gridOrders) => ({
      top: decimalText(params.top),
      bottom: decimalText(params.bottom),
      row: params.row,
      per_volume: decimalText(params.per_volume),
      grid_profit: decimalText(gridOrders?.totals.profit ?? 0),
      is_auto_stopped: false,
      // Send zeros until the grid trades: its opening price and balances aren't known before.
      ...(gridOrders ? {} : { init_price: '0', init_base_amount: '0', init_quote_amount: '0' }),
    }),
  });
}
