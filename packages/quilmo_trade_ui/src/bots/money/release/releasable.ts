import {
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

/** The fees in base coins count at a price that the grid may still see, and somewhat above it. */
const FEE_MARGIN = 1.2;

/** What the open buy orders of a grid keep back, in its quote coin. */
export const openBuyValue = (openOrders: readonly ExchangeOrder[]): SafeDecimal =>
  openOrders.reduce((sum, { exchangeCustomOrder: open }) => {
    if (open?.side !== 'buy') return sum;
    return sum.add(SafeDecimal.mul(open.price, open.amount));
  }, new SafeDecimal(0));

/** A V3 grid says itself what its buys need, also those that aren't placed yet. */
const quoteNeedOf = ({ exchangeGridV3Order }: ExchangeOrder, buys: SafeDecimal): SafeDecimal =>
  exchangeGridV3Order ? new SafeDecimal(exchangeGridV3Order.quoteNeed) : buys;

/** The profit that can leave a running grid now; 0 when there is none worth speaking of. */
export const releasableProfit = (order: ExchangeOrder, buys: SafeDecimal): SafeDecimal => {
  const grid = getGridInnerOrder(order);
  if (!grid) return new SafeDecimal(0);
  const baseFee = SafeDecimal.mul(grid.baseFeeReserve, grid.high).mul(FEE_MARGIN);
  const rest = new SafeDecimal(grid.latestQuoteAmount)
    .sub(quoteNeedOf(order, buys))
    .sub(grid.quoteFeeReserve)
    .sub(baseFee)
    .sub(grid.profitWithdrawn);
  return isReleasable(releaseAmount(rest)) ? rest : new SafeDecimal(0);
};

/** The amount as it is sent. */
export const releaseAmount = (profit: SafeDecimal | number | string): string =>
  formatterDecimalToStr(profit, 8);

export const isReleasable = (amount: SafeDecimal | string): boolean =>
  new SafeDecimal(amount).greaterThan(MIN_PROFIT_WITHDRAWN_VALUE);

interface BreakdownRow {
  title: string;
  value: string;
}

/** How the releasable profit comes about: the formula in words, and its terms. */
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

  // The service rounds its figures: what that leaves behind is no order.
  const later = formatterDecimalToStr(quoteNeedOf(order, buys).sub(buys), 8);
  const waiting = { title: prePlaced, value: inQuote(later) };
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
      ...(isV3 ? [waiting] : []),
      { title: fee, value: inQuote(grid.quoteFeeReserve) },
      { title: fee, value: `${toNormalPrice(grid.baseFeeReserve)} ${baseDisplay}` },
      { title: high, value: `${new SafeDecimal(grid.high).toFixed()} ${quote}` },
      { title: released, value: inQuote(grid.profitWithdrawn) },
    ],
  };
};

/** The name of a coin, or of the base of a pair, as the operator's exchange shows it. */
export const coinDisplayName = (coin: string, quote = 'USDT'): string =>
  TradeUtils.parseDisplay(coin, quote, ExchangeID.QUILMOV2, '').baseDisplay || coin;
