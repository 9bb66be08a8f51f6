/*
 * Drafts a grid whose price levels have a floor but no top. `draftInfinityGrid` reads the request,
 * splits the investment into base and quote coins with `valueToHold`, and lets `coverNeeds` work
 * out what the account must give. It then passes functions for levels, volumes and reply fields to
 * `draftPairedGrid`, which runs the bot. These functions keep using the price at the time of the
 * draft.
 */
import {
  amount,
  decimalOrNull,
  decimalText,
  positiveAmount,
  roundedDown,
} from '../../core/amounts';
import { refuse } from '../../core/reply';
import { oneOf, optional, record } from '../../core/shapes';
import { priceDecimals } from '../../markets/prices';
import { refusal } from '../refusals';
import type { Draft, DraftRequest } from '../strategy';
import { createGridOrders } from './gridOrders';
import { coverNeeds, FEE_FACTOR } from './oldGrid';
import { draftPairedGrid } from './pairedGrid';

const readData = record({
  invest: positiveAmount,
  invest_allocate: amount,
  bottom: positiveAmount,
  rate: positiveAmount,
  profit_stop: optional(positiveAmount),
  loss_stop: optional(positiveAmount),
  invest_coin: optional(oneOf('both', 'base', 'quote')),
});

/**
 * The number of open orders on each side of the price. When the price moves, the grid places new
 * ones.
 */
const DEPTH = 10;

/**
 * The value, in quote coins, of the base coins that an infinity grid holds. It is the same at every
 * price. The rest of the investment pays for the purchases while the price falls to `bottom`.
 */
export const valueToHold = (invest: number, price: number, bottom: number): number =>
  invest / (1 + Math.max(0, Math.log(price / bottom))) / FEE_FACTOR;

export function draftInfinityGrid(request: DraftRequest): Draft {
  const { base, quote, account, snapshot } = request;
  const params = readData(request.data, 'kv_order_data');
  const { bottom, rate, invest } = params;
  const price = snapshot.price(base, quote);
  if (bottom >= price) refuse(refusal.badParams, 'BAD_STRATEGY_PARAMETERS');
  const baseValue = valueToHold(invest, price, bottom);
  // A coin that the user excludes counts as absent, so `coverNeeds` has the other coin pay for it.
  const free = {
    base: params.invest_coin === 'quote' ? 0 : account.free(base),
    quote: params.invest_coin === 'base' ? 0 : account.free(quote),
  };
  // With 1000 invested at price 100 and a bottom of 50, `baseValue` is about 584.8: 5.848 base
  // coins and 409.4 quote coins. If only quote coins may be used, `coverNeeds` adds 5.848 * 100 *
  // 1.01 = 590.6, which makes 1000 again.
  const needs = { base: baseValue / price, quote: invest - baseValue * FEE_FACTOR };
  const initialFunds =
    coverNeeds(needs, free, price) ?? refuse(refusal.badParams, 'INSUFFICIENT_FUNDS');
  const levelAt = (index: number): number | undefined => {
    // Each level is computed from the opening price, so rounding errors don't add up from level to
    // level.
    const level = Number((price * (1 + rate) ** index).toFixed(priceDecimals(price)));
    return level >= bottom ? level : undefined;
  };
  return draftPairedGrid({
    base,
    quote,
    startPrice: price,
    initialFunds,
    baseToHold: needs.base,
    profitStop: params.profit_stop,
    lossStop: params.loss_stop,
    createOrders: (ledger, snapshot) =>
      createGridOrders({
        ledger,
        base,
        quote,
        levelAt,
        // An order is worth `baseValue * rate` at the level above. With a value of 500 and a rate
        // of 0.01, 5 coins bought at 100 are worth 505 at 101; selling 5 / 101 coins there brings
        // the value back to 500.
        volumeAt: (index) => roundedDown((baseValue * rate) / (levelAt(index + 1) ?? price), 8),
        startGap: 0,
        depth: DEPTH,
        openingSide: 'buy',
        firstTrades: 'init_sell',
        openPrice: price,
        openedAt: snapshot.now,
      }),
    ownFields: (gridOrders, profitStop) => ({
      bottom: decimalText(bottom),
      bounds: decimalText(bottom),
      rate: decimalText(rate),
      invest_allocate: decimalText(baseValue),
      profit: decimalText(gridOrders?.totals.profit ?? 0),
      profit_stop: decimalOrNull(profitStop),
    }),
  });
}
