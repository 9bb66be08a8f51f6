import {
  type ExchangeOrder,
  ExchangeOrderType,
  getGridInnerOrder,
  getTradeDependencyInstance,
  type InnerOrderInfo,
  innerOrderKeyByType,
  PRODUCT_TYPE,
} from '@kestrelvane/trade_lib';
import { botFacts } from '../types/botFacts';

export type OrderTypeFilter = 'all' | readonly ExchangeOrderType[] | undefined;

/** What tells two states of a grid apart, beside the figures that all grids have. */
const ownFigures = (type: ExchangeOrderType, grid: InnerOrderInfo): readonly unknown[] => {
  const { leverage, releasesProfit } = botFacts(type) ?? {};
  if (leverage) return [grid.liquidatedTriggered, grid.liquidatedPrice, grid.loanCoin];
  if (!releasesProfit) return [];
  const { profitWithdrawn, latestQuoteAmount, baseFeeReserve, quoteFeeReserve } = grid;
  return [profitWithdrawn, latestQuoteAmount, baseFeeReserve, quoteFeeReserve];
};

/** Whatever a card shows of a bot beside live prices; nothing for kinds that are always news. */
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
    ...ownFigures(orderType, grid),
  ];
};

/** Whether what the bot holds couldn't be read. */
const isDamaged = (order: ExchangeOrder): boolean => {
  const grid = getGridInnerOrder(order);
  return [grid?.totalCost, grid?.latestBaseAmount, grid?.latestQuoteAmount].some(Number.isNaN);
};

/** The service pushes a running bot again and again, mostly unchanged. */
export const repeatsPush = (last: ExchangeOrder | undefined, next: ExchangeOrder): boolean => {
  if (last?.id !== next.id || last.orderType !== next.orderType || isDamaged(last)) return false;
  const figures = figuresOf(next);
  const before = figuresOf(last);
  return Boolean(figures && before && figures.every((figure, at) => figure === before[at]));
};

/** Whether a pushed bot belongs to a list. A list of certain types takes them of every exchange. */
export const isBotOfList = (
  order: ExchangeOrder,
  orderTypes: OrderTypeFilter,
  exchange: string | undefined,
): boolean => {
  const { orderType } = order;
  const isArbitrage = orderType === ExchangeOrderType.fsa;
  if (isArbitrage && getTradeDependencyInstance().getProductType() === PRODUCT_TYPE.KV)
    return false;
  if (orderTypes && orderTypes !== 'all') return orderTypes.includes(orderType);
  if (isArbitrage || orderType === ExchangeOrderType.cm_fsa) return false;
  return exchange === undefined || order.exchange === exchange;
};

/** A push leaves out some of what the lists tell. */
const keepListed = (push: ExchangeOrder, listed: ExchangeOrder): ExchangeOrder => {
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

/** A bot that isn't listed changes nothing. */
export const replaceBot = (
  orders: readonly ExchangeOrder[],
  bot: ExchangeOrder,
): readonly ExchangeOrder[] => orders.map((order) => (order.id === bot.id ? bot : order));

/**
 * The list with a pushed bot in its place. One that isn't listed gets a place when it is younger
 * than the newest bot of the pages: an older one waits on a page that hasn't been loaded.
 */
export const mergePushedBot = (
  orders: readonly ExchangeOrder[],
  push: ExchangeOrder,
  newestOfPages: number,
): readonly ExchangeOrder[] => {
  const listed = orders.find(({ id }) => id === push.id);
  if (listed) return replaceBot(orders, keepListed(push, listed));
  if (push.timestamp <= newestOfPages) return orders;
  // New bots may be pushed in any order.
  const older = orders.findIndex(({ timestamp }) => timestamp < push.timestamp);
  const place = older < 0 ? orders.length : older;
  return [...orders.slice(0, place), push, ...orders.slice(place)];
};
