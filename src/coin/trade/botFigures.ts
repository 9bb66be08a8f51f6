import {
  type ExchangeOrder,
  fractionOf,
  getGridInnerOrder,
  SafeDecimal,
  valueOrder,
} from '@kestrelvane/trade_lib';

/**
 * The numbers in a grid bot's row. While the latest price is unknown, uses the profit that the
 * service has sent with the bot.
 */
export function botFigures(order: ExchangeOrder, latest: number | undefined) {
  const valued = latest ? valueOrder(order, latest) : order;
  const grid = getGridInnerOrder(valued) ?? valued.exchangeGridOrder;
  const invested = new SafeDecimal(grid?.totalInvest);
  const profit = new SafeDecimal(grid?.totalProfit);
  return {
    invested,
    profit,
    percent: fractionOf(profit, invested).mul(100),
    transactions: grid?.trx_history ?? 0,
  };
}
