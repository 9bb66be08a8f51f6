import {
  type ExchangeOrder,
  ExchangeOrderType,
  type GridPairedOrder,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** The texts by which the bot service marks special orders of a grid. */
export const PairedInfoTag = {
  /** Belongs to the position that the bot opened when it started. */
  VIRTUAL_OPEN: 'virtual_open',
  /** Sells coins with which the bot began. */
  INIT_SELL: 'init_sell',
  STOP_MARKET_ORDER: 'grid_stop_loss_market_order',
  BALANCE_ORDER: 'grid_balance_order',
} as const;

/** A row in the list of trades: a buy and the sell that closed it, or only one of them. */
export interface PairedTransactionItem extends GridPairedOrder {
  key: string;
  lastTradeTimestamp: number;
  /** The profit of the trade in quote coins; undefined for a trade without a profit. */
  profit?: SafeDecimal;
  /**
   * The position among the rows with a profit, from which the number of the trade is calculated.
   * Undefined for rows without a profit.
   */
  profitIndex?: number;
}

/**
 * Whether a bot is of one of the two oldest kinds of grid. Their profit is the proceeds of a sale
 * minus the cost of the sold coins.
 */
export const isPairedGrid = (orderType: string): boolean =>
  orderType === ExchangeOrderType.grid || orderType === ExchangeOrderType.ig;

const { INIT_SELL, STOP_MARKET_ORDER, BALANCE_ORDER } = PairedInfoTag;

const isOneSided = (tag = '') => tag.startsWith(STOP_MARKET_ORDER) || tag.startsWith(BALANCE_ORDER);

const feeOf = (order?: ExchangeOrder) => order?.exchangeCustomOrder?.feeInQuote ?? 0;

/**
 * The profit of a trade, for the two oldest types of grids: proceeds minus costs and fees. Coins
 * that the bot had from the start cost the price at which it began.
 */
const profitOfPairedGrid = (pair: GridPairedOrder, initPrice: number): SafeDecimal | undefined => {
  const { tag = '', buyOrder, sellOrder } = pair;
  const sell = sellOrder?.exchangeCustomOrder;
  if (!sell || isOneSided(tag)) return undefined;
  const isInitial = tag.startsWith(INIT_SELL);
  const cost = isInitial ? initPrice : buyOrder?.exchangeCustomOrder?.avgDealPrice;
  if (cost === undefined) return undefined;
  return new SafeDecimal(sell.filled_value)
    .sub(SafeDecimal.mul(cost, sell.amount))
    .sub(feeOf(sellOrder))
    .sub(isInitial ? 0 : feeOf(buyOrder));
};

const profitOfGrid = ({ buyOrder, sellOrder }: GridPairedOrder): SafeDecimal | undefined =>
  buyOrder?.exchangeCustomOrder && sellOrder?.exchangeCustomOrder
    ? SafeDecimal.sub(
        sellOrder.exchangeCustomOrder.filled_value,
        buyOrder.exchangeCustomOrder.filled_value,
      )
        .sub(feeOf(sellOrder))
        .sub(feeOf(buyOrder))
    : undefined;

/**
 * Returns a function that turns a bot's trades into rows. It keeps the rows, because there may be
 * thousands: when another page is loaded, the rows above aren't calculated or rendered again.
 */
export const rowsOfPairs = (orderType: string, initPrice: number) => {
  const rowCache = new WeakMap<GridPairedOrder, PairedTransactionItem>();
  const profitOf = (pair: GridPairedOrder) =>
    isPairedGrid(orderType) ? profitOfPairedGrid(pair, initPrice) : profitOfGrid(pair);
  const rowOf = (pair: GridPairedOrder, index: number): PairedTransactionItem => {
    const { buyOrder, sellOrder } = pair;
    const profit = profitOf(pair);
    return {
      ...pair,
      key: `${buyOrder?.id ?? ''}-${sellOrder?.id ?? ''}`,
      lastTradeTimestamp: Math.max(buyOrder?.lastTradeTime ?? 0, sellOrder?.lastTradeTime ?? 0),
      profit,
      profitIndex: profit && index,
    };
  };
  return (pairs: readonly GridPairedOrder[]): PairedTransactionItem[] => {
    let profitCount = 0;
    return pairs.map((pair) => {
      const row = rowCache.get(pair) ?? rowOf(pair, profitCount);
      rowCache.set(pair, row);
      if (row.profit) profitCount += 1;
      return row;
    });
  };
};
