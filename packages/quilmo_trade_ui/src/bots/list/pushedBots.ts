import {
  type ExchangeOrder,
  ExchangeOrderType,
  getGridInnerOrder,
  type InnerOrderInfo,
  innerOrderKeyByType,
} from '@kestrelvane/trade_lib';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';
import { botFacts } from '../types/botFacts';

export type OrderTypeFilter = 'all' | readonly ExchangeOrderType[] | undefined;

/** The values on a grid bot's card that only some types of grids have. */
const typeFigures = (type: ExchangeOrderType, grid: InnerOrderInfo): readonly unknown[] => {
  const { leverage, releasesProfit } = botFacts(type) ?? {};
  if (leverage) return [grid.liquidatedTriggered, grid.liquidatedPrice, grid.loanCoin];
  if (!releasesProfit) return [];
  const { profitWithdrawn, latestQuoteAmount, baseFeeReserve, quoteFeeReserve } = grid;
  return [profitWithdrawn, latestQuoteAmount, baseFeeReserve, quoteFeeReserve];
};

/**
 * The values that a bot's card shows, except live prices. Undefined for bot types whose pushes
 * always count as changed.
 */
const figuresOf = (order: ExchangeOrder): readonly unknown[] | undefined => {
  const { state, innerStatus, closeTimestamp, orderType } = order;
  const paired = order.exchangeGridOrder ?? order.exchangeIGOrder;
  if (paired) {
    const { totalInvest, transactionAmount, latestBaseAmount, latestQuoteAmount } = paired;
    return [
      state,
      orderType === ExchangeOrderType.ig && innerStatus,
      closeTimestamp,
      totalInvest,
      transactionAmount,
      latestBaseAmount,
      latestQuoteAmount,
      paired.canRetry,
    ];
  }
  const grid = getGridInnerOrder(order);
  if (!grid) return undefined;
  const { totalInvest, trx_history, triggerTime, baseAmount, quoteAmount } = grid;
  return [
    state,
    innerStatus,
    closeTimestamp,
    totalInvest,
    trx_history,
    triggerTime,
    baseAmount,
    quoteAmount,
    ...typeFigures(orderType, grid),
  ];
};

/** Whether the bot's cost or one of its balances isn't a number. */
const isDamaged = (order: ExchangeOrder): boolean => {
  const grid = getGridInnerOrder(order);
  return [grid?.totalCost, grid?.latestBaseAmount, grid?.latestQuoteAmount].some(Number.isNaN);
};

/**
 * Whether a push repeats the last one: the service pushes running bots again and again, mostly
 * unchanged.
 */
export const repeatsPush = (last: ExchangeOrder, next: ExchangeOrder): boolean => {
  if (last.id !== next.id || last.orderType !== next.orderType || isDamaged(last)) return false;
  const figures = figuresOf(next);
  const before = figuresOf(last);
  return Boolean(figures && before && figures.every((figure, index) => figure === before[index]));
};

/**
 * Whether a pushed bot belongs to a list. A list that is filtered by type accepts bots of every
 * exchange.
 */
export const isBotOfList = (
  order: ExchangeOrder,
  orderTypes: OrderTypeFilter,
  exchange: string | undefined,
): boolean => {
  const { orderType } = order;
  const isArbitrage = orderType === ExchangeOrderType.fsa;
  if (isArbitrage && !isQuilmoProduct()) return false;
  if (orderTypes && orderTypes !== 'all') return orderTypes.includes(orderType);
  if (isArbitrage || orderType === ExchangeOrderType.cm_fsa) return false;
  return exchange === undefined || order.exchange === exchange;
};

export const addMissingValues = (push: ExchangeOrder, listed: ExchangeOrder): ExchangeOrder => {
  const key = innerOrderKeyByType[push.orderType];
  const grid = getGridInnerOrder(push);
  if (key && grid) {
    const trx_24h = grid.trx_24h || (getGridInnerOrder(listed)?.trx_24h ?? 0);
    return { ...push, [key]: { ...grid, trx_24h } };
  }
  if (push.exchangeSROrder) {
    const userOrderName = listed.exchangeSROrder?.userOrderName;
    return { ...push, exchangeSROrder: { ...push.exchangeSROrder, userOrderName } };
  }
  if (push.exchangeCMFSAOrder && listed.exchangeCMFSAOrder) {
    const { investment, swapExchange, swapBase } = listed.exchangeCMFSAOrder;
    const { base, quote, baseDisplay } = listed;
    return {
      ...push,
      base,
      quote,
      baseDisplay,
      exchangeCMFSAOrder: { ...push.exchangeCMFSAOrder, investment, swapExchange, swapBase },
    };
  }
  return push;
};

/**
 * Replaces a bot's record in the list with a newer one. Returns an equal list if the bot isn't
 * listed.
 */
export const replaceBot = (
  orders: readonly ExchangeOrder[],
  bot: ExchangeOrder,
): readonly ExchangeOrder[] => orders.map((order) => (order.id === bot.id ? bot : order));

/**
 * Inserts or updates a pushed bot. A bot that isn't listed is added only if it is newer than the
 * newest bot of the pages: an older one is on a page that hasn't been loaded.
 */
export const mergePushedBot = (
  orders: readonly ExchangeOrder[],
  push: ExchangeOrder,
  newestOfPages: number,
): readonly ExchangeOrder[] => {
  const listed = orders.find(({ id }) => id === push.id);
  if (listed) return replaceBot(orders, addMissingValues(push, listed));
  if (push.timestamp <= newestOfPages) return orders;
  // New bots may be pushed in any order, so find the position by time.
  const older = orders.findIndex(({ timestamp }) => timestamp < push.timestamp);
  const index = older < 0 ? orders.length : older;
  return [...orders.slice(0, index), push, ...orders.slice(index)];
};
