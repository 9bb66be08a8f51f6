import {
  decimalText,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  getGridInnerOrder,
  NumberCommonUtils,
  SafeDecimal,
  TradeUtils,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { MIN_PROFIT_WITHDRAWN_VALUE } from '../../types/tradeEnums';

const { toNormalPrice, formatterDecimalToStr } = NumberCommonUtils;

/** Fees in base coins are valued at the grid's highest price, times this safety margin. */
const FEE_MARGIN = 1.2;

interface FeeReserves {
  baseFeeReserve?: number;
  quoteFeeReserve?: number;
  /** The highest price of the grid. */
  high?: number;
}

/** What a grid keeps in both coins for fees, counted in quote coins. */
export const feeReserveOf = ({ baseFeeReserve, quoteFeeReserve, high }: FeeReserves): SafeDecimal =>
  SafeDecimal.mul(baseFeeReserve, high).mul(FEE_MARGIN).add(quoteFeeReserve);

/** The quote coins that are reserved for a grid's open buy orders. */
export const openBuyValue = (openOrders: readonly ExchangeOrder[]): SafeDecimal =>
  openOrders.reduce((sum, { exchangeCustomOrder: open }) => {
    if (open?.side !== 'buy') return sum;
    return sum.add(SafeDecimal.mul(open.price, open.amount));
  }, new SafeDecimal(0));

/**
 * The quote coins that a grid needs for its purchases. A V3 grid reports them itself, and includes
 * orders that aren't placed yet.
 */
const quoteNeedOf = ({ exchangeGridV3Order }: ExchangeOrder, buys: SafeDecimal): SafeDecimal =>
  exchangeGridV3Order ? new SafeDecimal(exchangeGridV3Order.quoteNeed) : buys;

/** The profit that can be withdrawn from a running grid now; 0 unless it is above the minimum. */
export const releasableProfit = (order: ExchangeOrder, buys: SafeDecimal): SafeDecimal => {
  const grid = getGridInnerOrder(order);
  if (!grid) return new SafeDecimal(0);
  const profit = new SafeDecimal(grid.latestQuoteAmount)
    .sub(quoteNeedOf(order, buys))
    .sub(feeReserveOf(grid))
    .sub(grid.profitWithdrawn);
  return isReleasable(releaseAmount(profit)) ? profit : new SafeDecimal(0);
};

/** Formats an amount for the transfer request: cut to 8 decimals. */
export const releaseAmount = (profit: SafeDecimal | number | string): string =>
  formatterDecimalToStr(profit, 8);

export const isReleasable = (amount: SafeDecimal | string): boolean =>
  new SafeDecimal(amount).greaterThan(MIN_PROFIT_WITHDRAWN_VALUE);

interface BreakdownRow {
  title: string;
  value: string;
}

/** Explains the releasable profit: the formula in words, and the value of each term. */
export const releaseBreakdown = (
  order: ExchangeOrder,
  buys: SafeDecimal,
  $st: Str,
): { formula: string; rows: BreakdownRow[] } => {
  const grid = getGridInnerOrder(order);
  if (!grid) return { formula: '', rows: [] };
  const { quote, baseDisplay } = order;
  const total = $st('profit_release_total_title', { coin: quote });
  const buyOrders = $st('profit_release_total_buy_order_title');
  const prePlaced = $st('grid_detail_dialog_advance_balance');
  const fee = $st('profit_release_total_reserved_fee');
  const high = $st('profit_release_grid_order_high');
  const released = $st('profit_release_released_profit');
  const isV3 = order.orderType === ExchangeOrderType.gridV3;
  const inQuote = (value: SafeDecimal | number | string) => `${toNormalPrice(value)} ${quote}`;

  // The value of purchases whose orders aren't placed yet. The service rounds its amounts, so the
  // difference is cut to 8 decimals to remove rounding errors.
  const unplacedBuys = formatterDecimalToStr(quoteNeedOf(order, buys).sub(buys), 8);
  const unplacedRow = { title: prePlaced, value: inQuote(unplacedBuys) };
  return {
    formula: [
      total,
      `${buyOrders}(${quote})`,
      ...(isV3 ? [`${prePlaced}(${quote})`] : []),
      `${fee}(${quote})`,
      `${fee}(${baseDisplay}) * ${high} * ${FEE_MARGIN}`,
      released,
    ].join(' - '),
    rows: [
      { title: total, value: inQuote(grid.latestQuoteAmount) },
      { title: buyOrders, value: inQuote(buys) },
      ...(isV3 ? [unplacedRow] : []),
      { title: fee, value: inQuote(grid.quoteFeeReserve) },
      { title: fee, value: `${toNormalPrice(grid.baseFeeReserve)} ${baseDisplay}` },
      { title: high, value: `${decimalText(grid.high)} ${quote}` },
      { title: released, value: inQuote(grid.profitWithdrawn) },
    ],
  };
};

/**
 * The name that the operator's exchange shows for a coin. It may differ from the exchange's own id,
 * `coin`.
 */
export const coinDisplayName = (coin: string, quote = 'USDT'): string =>
  TradeUtils.parseDisplay(coin, quote, ExchangeID.QUILMOV2, '').baseDisplay || coin;
